import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useCheckoutContext } from '@/core/checkout/checkoutContext'
import { useLocalDeliveryDetailsFormatter } from '@/core/delivery/local/timeWindowHooks'
import { usePhoneNumberFormat } from '@/core/format/contactHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { spacings, Text, TextButton, useHorizontalPadding, useIsAccessibilityFontScale } from '@/design'
import { selectDeliveryDetails } from '@/screen/local/details/localDeliveryDetailsSlice'
import { LocalFastCheckoutExpandableContainer } from './LocalFastCheckoutExpandableContainer'
import { useLocalOption } from './localCheckoutHooks'

/** The way into the details of a furniture delivery, and their summary. */
export function CheckoutDeliveryDetails({ itemId }: { itemId: string }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const padding = useHorizontalPadding()
  const isTextLarge = useIsAccessibilityFontScale()
  const phoneFormat = usePhoneNumberFormat()
  const { format } = useLocalDeliveryDetailsFormatter()
  const { id: checkoutId, args } = useCheckoutContext()
  const record = useAppSelector((state) => selectDeliveryDetails(state, itemId)?.confirmed)
  // Another address takes the checkout's confirmation away, and the record alone buys nothing.
  const confirmed = useLocalOption()?.confirmed ? record : undefined

  const openFlow = () =>
    navigation.navigate('LocalDeliveryDetails', {
      mode: 'buyer',
      itemId,
      checkoutId,
      isOffer: args.type === 'create-offer',
      offerPrice: args.type === 'buyer-accept-offer' ? args.offer.price : undefined,
      isEditing: !!confirmed,
    })

  return (
    <LocalFastCheckoutExpandableContainer
      titleProps={{ title: t('checkout:local-delivery-details.title') }}
      expandOnInitialLoad={false}
      isLocked={!confirmed}
    >
      <View style={[styles.block, !isTextLarge && styles.row, padding]}>
        <Text typography="p3" color={confirmed ? 'darkGray' : 'mediumGray'} style={!isTextLarge && styles.summary}>
          {confirmed
            ? format(
                phoneFormat.format(confirmed.phoneNumber),
                confirmed.formattedLocationInfo,
                confirmed.selectedTimeWindows,
              )
            : t('checkout:local-delivery-details.add-details')}
        </Text>
        <TextButton
          kind="text"
          size="small"
          omitPadding
          title={t(confirmed ? 'checkout:local-delivery-details.edit' : 'checkout:local-delivery-details.add')}
          onPress={openFlow}
        />
      </View>
    </LocalFastCheckoutExpandableContainer>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  block: { alignItems: 'flex-start', gap: spacings.xSmall, paddingBottom: spacings.xSmall },
  summary: { flex: 1 },
})
