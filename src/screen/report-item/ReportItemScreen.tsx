import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { postContact } from '@/core/api/endpoints/support'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { Divider, HelpButton, spacings, TaggedText, Text, TextButton, useGrids } from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { ReportItemOption } from './ReportItemOption'
import { REPORT_ITEM_DATA, STOLEN_GOODS } from './reasons'

export function ReportItemScreen() {
  const { itemId } = useAppRouteParams('ReportItem')
  const { margin } = useGrids()
  const [selectedIconId, setSelectedIconId] = useState<number>()
  const { isBusy, submit } = useSubmitReport(itemId)

  return (
    <>
      <ScrollView contentContainerStyle={{ paddingHorizontal: margin }}>
        <Header />
        <View role="radiogroup" style={styles.options}>
          {REPORT_ITEM_DATA.map((item) => (
            <ReportItemOption
              key={item.typeId}
              item={item}
              selectedIconId={selectedIconId}
              onPress={setSelectedIconId}
            />
          ))}
        </View>
      </ScrollView>
      <Divider />
      <Footer isLoading={isBusy} selectedIconId={selectedIconId} onSubmitPress={() => submit(selectedIconId)} />
    </>
  )
}

function useSubmitReport(itemId: string) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const showDialogOnError = useShowDialogOnError()
  const { showToast } = useToast()
  const { isBusy, run } = useBusyAction()

  const submit = (typeId?: number) =>
    run(async () => {
      const outcome = await dispatch(
        postContact(api.ContactRequest.fromObject({ typeId, itemId })),
        showDialogOnError(),
      )
      if (!postContact.fulfilled.match(outcome)) return
      if (navigation.isFocused()) navigation.pop()
      showToast(t('report-item:sent'))
    })

  return { isBusy, submit }
}

function Header() {
  const { t } = useTranslation()
  const helpCenter = useHelpCenter()
  return (
    <View style={styles.header}>
      <Text typography="p2" style={styles.question}>
        {t('report-item:choose-a-reason')}
      </Text>
      <HelpButton onPress={() => helpCenter.openPath(HelpCenterUrlPaths.ARTICLE.PROHIBITED_ITEM)} />
    </View>
  )
}

type FooterProps = { isLoading: boolean; selectedIconId?: number; onSubmitPress: () => void }

function Footer({ isLoading, selectedIconId, onSubmitPress }: FooterProps) {
  const { t } = useTranslation()
  const { margin } = useGrids()
  const { bottom } = useSafeAreaInsets()
  const helpCenter = useHelpCenter()
  const isStolen = selectedIconId === STOLEN_GOODS
  const openArticle = () => helpCenter.openPath(HelpCenterUrlPaths.ARTICLE.STOLEN_GOODS_AND_YOUR_SAFETY)

  return (
    <View style={[styles.footer, { paddingHorizontal: margin, marginBottom: bottom }]}>
      {isStolen && (
        <TaggedText typography="p3" text={t('report-item:stolen-good')} links={{ 'stolen-goods-page': openArticle }} />
      )}
      <TextButton
        kind="filledPrimary"
        title={t('report-item:submit')}
        disabled={isLoading || selectedIconId === undefined || isStolen}
        onPress={onSubmitPress}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: spacings.micro, paddingVertical: spacings.xxSmall },
  question: { flexShrink: 1 },
  options: { flexDirection: 'row', flexWrap: 'wrap' },
  footer: { gap: spacings.xxSmall, paddingVertical: spacings.xxSmall },
})
