import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useCheckoutContext } from '@/core/checkout/checkoutContext'
import { checkoutSlice } from '@/core/checkout/checkoutSlice'
import { partnerHasRequiredTos } from '@/core/checkout/deliverySelectors'
import { CheckoutLocalTos } from '@/core/delivery/terms/CheckoutLocalTos'
import { VendaroTerms } from '@/core/delivery/terms/VendaroTerms'
import { useAppDispatch } from '@/core/store/hooks'
import { colors, spacings, Text, useHorizontalPadding } from '@/design'
import { useLocalOption } from './localCheckoutHooks'

export function LocalFastCheckoutTos() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const padding = useHorizontalPadding()
  const { id } = useCheckoutContext()
  const { deliveryPartner: partner, buyerDeliveryPreference: preference } = useLocalOption() ?? {}
  if (!partner || !preference || !partnerHasRequiredTos(partner) || preference.partnerToS) return null

  return (
    <View style={[styles.block, padding]}>
      <Text typography="h6">{t('local-fast-checkout:terms-intro', { partnerName: partner.name })}</Text>
      <CheckoutLocalTos
        partner={partner}
        isChecked={preference.firstTimePartnerToS}
        showError={preference.showToSError}
        onChange={(isChecked) =>
          dispatch(checkoutSlice.actions.setLocalFastCheckoutPartnerTosChecked({ id, isChecked }))
        }
      />
      <VendaroTerms />
    </View>
  )
}

const styles = StyleSheet.create({
  block: {
    gap: spacings.xxSmall,
    marginTop: spacings.xSmall,
    paddingVertical: spacings.xSmall,
    backgroundColor: colors.paperWhite,
  },
})
