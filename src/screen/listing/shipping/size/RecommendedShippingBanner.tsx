import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useWeightFormat } from '@/core/delivery/weights'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { colors, Dialog, DialogContent, Illustration, spacings, Text, TextButton } from '@/design'
import parcelArt from '@/design/art/parcel-on-its-way.svg'
import type { api } from '@/schema/api'
import { incrementShippingRecommendationGuideViewCount } from '../../operations/listingPreferences'

type Props = { shippingClass: api.ShippingClass; isV2: boolean; onChoose: () => void }

const line = (...parts: (string | null)[]) => parts.filter(Boolean).join(' | ')

export function RecommendedShippingBanner({ shippingClass, isV2, onChoose }: Props) {
  const { t } = useTranslation()
  const { format } = useWeightFormat()
  const { requestClassDisplayName: name, weightRange, etaForSeller } = shippingClass
  const fee = useFormatCurrency()(shippingClass.fee)
  const weight = weightRange && t('shipping:up-to-weight-format', { weight: format(weightRange.maxOunces) })

  return (
    <View style={styles.banner}>
      <Text typography="h5">
        {t(isV2 ? 'shipping:recommended-shipping-banner-title-v2' : 'shipping:recommended-shipping-banner-title')}
      </Text>
      <Text typography="p3">{isV2 ? name : line(fee, name, weight)}</Text>
      {isV2 && (
        <Text typography="p3" color="mediumGray">
          {line(weight, etaForSeller, t('shipping:you-pay-format', { fee }))}
        </Text>
      )}
      <TextButton
        kind="filledPrimary"
        size="small"
        title={t('shipping:recommended-shipping-banner-cta')}
        style={styles.button}
        onPress={onChoose}
      />
      <ShippingRecommendationGuide />
    </View>
  )
}

/** Once per phone. */
function ShippingRecommendationGuide() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const isDue = useAppSelector((state) => state.listing.settings.shippingRecommendationGuideViewCount === 0)
  const [hasArrived, setHasArrived] = useState(false)
  const close = () => dispatch(incrementShippingRecommendationGuideViewCount())

  useEffect(() => runAfterNavigation(() => setHasArrived(true)).cancel, [])

  return (
    <Dialog isVisible={isDue && hasArrived} onCloseButtonPress={close}>
      <DialogContent
        image={<Illustration source={parcelArt} size={120} />}
        title={t('shipping:recommendation-guide.title')}
        bodyText={t('shipping:recommendation-guide.body')}
        primaryButton={<TextButton kind="filledPrimary" title={t('shipping:got-it')} onPress={close} />}
      />
    </Dialog>
  )
}

const styles = StyleSheet.create({
  banner: { gap: spacings.micro, padding: spacings.xSmall, borderRadius: 4, backgroundColor: colors.primaryHighlight },
  button: { alignSelf: 'flex-start', maxWidth: '100%', marginTop: spacings.tiny },
})
