import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { view_quadpay_terms_payment } from '@/core/checkout/events/checkoutEvents'
import { useAppDispatch } from '@/core/store/hooks'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { colors, IconButton, spacings, TaggedText, Text } from '@/design'
import { api } from '@/schema/api'
import { useCreditCardFormat } from './cardFormat'
import { PaymentMethodIcon } from './PaymentMethodIcon'
import { paymentMethodIconTypeWithPaymentMethod } from './paymentKinds'
import { useNonCardPaymentMethodNameFormat } from './paymentMethods'

type Props = {
  method: api.PaymentMethod
  subtitle?: string
  error?: string
  /** One instalment of Pay Later, in dollars. */
  amount?: string | null
  openLearnMore?: () => void
}

const { Method } = api.PaymentMethod

export function PaymentMethodBody({ method, subtitle, error, amount, openLearnMore }: Props) {
  const { t } = useTranslation()
  const card = useCreditCardFormat()
  const name = useNonCardPaymentMethodNameFormat().format(method.type)
  const kind = paymentMethodIconTypeWithPaymentMethod(method)

  return (
    <View style={styles.body}>
      {kind && <PaymentMethodIcon type={kind} />}
      <View style={styles.texts}>
        <Text typography="p2">{method.type === Method.CARD ? card.format(method) : name}</Text>
        {subtitle ? (
          <Text typography="p4" color="mediumGray">
            {subtitle}
          </Text>
        ) : null}
        {method.type === Method.QUADPAY && <ZipSubtitle />}
        {method.type === Method.BRAINTREE_PAYPAL_CHECKOUT_FLOW && amount ? (
          <TaggedText
            typography="p4"
            color="mediumGray"
            text={t('payment:pay-later-subtitle', { amount })}
            links={openLearnMore && { 'learn-more-link': openLearnMore }}
            looks={{ bold: { typography: 'h7' }, 'learn-more-link': { color: 'paypal' } }}
          />
        ) : null}
        {error ? (
          <Text typography="p4" color="negative" aria-live="polite">
            {error}
          </Text>
        ) : null}
      </View>
    </View>
  )
}

function ZipSubtitle() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const helpCenter = useHelpCenter()

  function openTerms() {
    helpCenter.openPath(HelpCenterUrlPaths.QUADPAY)
    dispatch(view_quadpay_terms_payment.trackThunk())
  }

  return (
    <View style={styles.zip}>
      <Text typography="p4" color="mediumGray" style={styles.zipText}>
        {t('payment:zip-subtitle')}
      </Text>
      <IconButton
        type={{ name: 'iconOnly', size: 'small' }}
        iconKind="help_outline_16"
        iconColor={colors.mediumGray}
        accessibilityRole="link"
        accessibilityLabel={t('accessibility:find-out-more')}
        onPress={openTerms}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  body: { flexDirection: 'row', alignItems: 'center', gap: spacings.xxSmall },
  texts: { flex: 1 },
  zip: { flexDirection: 'row', alignItems: 'center', gap: spacings.micro },
  zipText: { flexShrink: 1 },
})
