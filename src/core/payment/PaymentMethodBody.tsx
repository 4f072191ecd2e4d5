/*
 * Lays out one payment method as a row: its icon, then the card number or name, then optional
 * smaller lines for a subtitle, a Pay Later instalment and an error. Everything is derived from
 * the props on each render, and a part whose value is missing is left out.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { ErrorText, spacings, TaggedText, Text } from '@/design'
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
  // Worked out for cards too, because the hook has to run on each render; a card just doesn't show
  // it.
  const name = useNonCardPaymentMethodNameFormat().format(method.type)
  const kind = paymentMethodIconTypeWithPaymentMethod(method)
  const isCard = method.type === Method.CARD
  // A subtitle that is passed in wins over the Zip line. With neither, this is false and no line
  // is drawn.
  const line = subtitle || (method.type === Method.QUADPAY && t('payment:zip-subtitle'))

  // For methods other than cards the name is written out beside the icon, so the icon is hidden
  // from screen readers. The ternaries with null keep an empty string from landing directly in a
  // View, which React Native doesn't allow outside Text. An amount given with another method than
  // the PayPal checkout flow is ignored.
  return (
    <View style={styles.body}>
      {/* A card's brand stands only in its picture. */}
      {kind && <PaymentMethodIcon type={kind} aria-hidden={!isCard} />}
      <View style={styles.texts}>
        <Text typography="p2">{isCard ? card.format(method) : name}</Text>
        {line ? (
          <Text typography="p4" color="mediumGray">
            {line}
          </Text>
        ) : null}
        {method.type === Method.BRAINTREE_PAYPAL_CHECKOUT_FLOW && amount ? (
          <TaggedText
            typography="p4"
            color="mediumGray"
            text={t('payment:pay-later-subtitle', { amount })}
            links={openLearnMore && { 'learn-more-link': openLearnMore }}
            looks={{ bold: { typography: 'h7' }, 'learn-more-link': { color: 'paypal' } }}
          />
        ) : null}
        {error ? <ErrorText typography="p4">{error}</ErrorText> : null}
      </View>
    </View>
  )
}

/**
 * The text column takes the width left beside the icon, so long lines wrap inside the row.
 */
const styles = StyleSheet.create({
  body: { flexDirection: 'row', alignItems: 'center', gap: spacings.xxSmall },
  texts: { flex: 1 },
})
