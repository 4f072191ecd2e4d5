import { useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import {
  Dialog,
  DialogContent,
  Divider,
  Frame,
  Illustration,
  type ModalHandle,
  spacings,
  TaggedText,
  Text,
  TextButton,
} from '@/design'
import scalesArt from '@/design/art/weigh-parcel.svg'
import { updateUsedExhibitTokensForOverweight } from '../../operations/listingPreferences'
import type { PackageInfo } from '../packageInput'
import { shippingActions } from '../shippingSlice'
import { SizeFields, SizeHelpLine, WeightFields } from './PackageFields'

type Props = { id: string; packageInfo: PackageInfo; exhibitToken?: string }

const MAX_FORMS_WITH_TIP = 2

export function ShippingSizeSections(props: Props) {
  return (
    <>
      <WeightSection {...props} />
      <Divider width="thick" style={styles.band} />
      <DimensionsSection {...props} />
    </>
  )
}

export function ShippingSizeSectionsV2(props: Props) {
  return (
    <Frame style={styles.card}>
      <WeightSection {...props} />
      <DimensionsSection {...props} />
    </Frame>
  )
}

function WeightSection({ id, packageInfo, exhibitToken }: Props) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { openPath } = useHelpCenter()
  const usedTokens = useAppSelector((state) => state.listing.settings.usedExhibitTokensForOverweight)
  const [isDialogVisible, setIsDialogVisible] = useState(false)
  const isTipDue = !!exhibitToken && usedTokens.length < MAX_FORMS_WITH_TIP && !usedTokens.includes(exhibitToken)
  const updates = { pounds: shippingActions.updatePounds, ounces: shippingActions.updateOunces }

  function onFocus() {
    if (isTipDue) setIsDialogVisible(true)
    return !isTipDue
  }

  function closeTip() {
    setIsDialogVisible(false)
    if (exhibitToken) dispatch(updateUsedExhibitTokensForOverweight(exhibitToken))
  }

  return (
    <View style={styles.section}>
      <View style={styles.titles}>
        <Text typography="h3" accessibilityRole="header">
          {t('shipping:weight-edit-section-title')}
        </Text>
        <TaggedText
          typography="p3"
          color="mediumGray"
          text={t('shipping:weight-edit-section-subtitle')}
          looks={{ 'rates-link': { color: 'primary' } }}
          links={{ 'rates-link': () => openPath(HelpCenterUrlPaths.ARTICLE.DELIVERY_FEES) }}
        />
      </View>
      <Text typography="h6">{t('shipping:package-weight')}</Text>
      <WeightFields
        weight={packageInfo.weightInput}
        onChange={(key, value) => dispatch(updates[key]({ id, value }))}
        onFocus={onFocus}
      />
      <WeightTextDialog isDialogVisible={isDialogVisible} onClose={closeTip} />
    </View>
  )
}

function WeightTextDialog({ isDialogVisible, onClose }: { isDialogVisible: boolean; onClose: () => void }) {
  const { t } = useTranslation()
  const { openPath } = useHelpCenter()
  const dialog = useRef<ModalHandle>(null)

  function learnMore() {
    dialog.current?.runAfterInteractions(() => openPath(HelpCenterUrlPaths.ARTICLE.HOW_TO_PACK))
    onClose()
  }

  return (
    <Dialog ref={dialog} isVisible={isDialogVisible} onCloseButtonPress={onClose}>
      <DialogContent
        image={<Illustration source={scalesArt} size={120} />}
        title={t('shipping:choosing-right-weight')}
        bodyText={t('shipping:measure-your-package-total-size')}
        primaryButton={<TextButton kind="filledPrimary" title={t('shipping:got-it')} onPress={onClose} />}
        secondaryButton={<TextButton kind="text" title={t('common:learn-more')} onPress={learnMore} />}
      />
    </Dialog>
  )
}

function DimensionsSection({ id, packageInfo }: Props) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { updateLength, updateWidth, updateHeight } = shippingActions
  const updates = { length: updateLength, width: updateWidth, height: updateHeight }
  return (
    <View style={styles.section}>
      <View style={styles.titles}>
        <TaggedText
          typography="h3"
          accessibilityRole="header"
          text={t('shipping:size-edit-section-title')}
          looks={{ grey: { color: 'mediumGray' } }}
        />
        <Text typography="p3" color="mediumGray">
          {t('shipping:size-edit-section-subtitle')}
        </Text>
      </View>
      <SizeFields
        dimensions={packageInfo.dimensions}
        onChange={(key, value) => dispatch(updates[key]({ id, value }))}
      />
      <SizeHelpLine />
    </View>
  )
}

const styles = StyleSheet.create({
  section: { gap: spacings.xSmall },
  titles: { gap: spacings.micro },
  band: { marginHorizontal: -spacings.xSmall },
  card: { gap: spacings.medium, padding: spacings.xSmall },
})
