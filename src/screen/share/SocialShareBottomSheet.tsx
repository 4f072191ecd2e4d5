import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { BottomSheetScrollView } from '@/core/ui/sheet/BottomSheetScrollView'
import { spacings, TextButton } from '@/design'
import { SharePreview } from './SharePreview'
import { SocialShareItem } from './SocialShareItem'
import { SHARE_ACTIONS } from './shareTargets'
import { useShareSheet } from './useShareSheet'

export function SocialShareBottomSheet() {
  const { t } = useTranslation()
  const params = useAppRouteParams('SocialShareBottomSheet')
  const { shareOn, copyLink, showMoreOptions } = useShareSheet(params)

  return (
    <BottomSheetScreen title={t('common:share')} dynamicContentHeight>
      <BottomSheetScrollView style={styles.content}>
        <SharePreview {...params} />
        <View style={styles.actions}>
          {SHARE_ACTIONS.map((action) => (
            <SocialShareItem key={action} action={action} onPress={() => shareOn(action)} />
          ))}
        </View>
        <TextButton kind="filledGray" title={t('common:copy-link')} iconKind="link_24" onPress={copyLink} />
        <TextButton kind="textSubtle" title={t('common:more-options')} iconKind="more_24" onPress={showMoreOptions} />
      </BottomSheetScrollView>
    </BottomSheetScreen>
  )
}

const styles = StyleSheet.create({
  content: { gap: spacings.tiny },
  actions: { flexDirection: 'row', flexWrap: 'wrap', marginVertical: spacings.tiny },
})
