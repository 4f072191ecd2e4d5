import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { stringMasker } from '@/core/format/labels'
import { useCreditCardFormat } from '@/core/payment/cardFormat'
import { PaymentMethodIcon } from '@/core/payment/PaymentMethodIcon'
import { paymentMethodIconTypeWithPaymentMethod } from '@/core/payment/paymentKinds'
import { toPaymentMethodFromInstantPayCard } from '@/core/payment/paymentMethods'
import { spacings, Text } from '@/design'
import type { api } from '@/schema/api'
import { DetailItem } from './DetailItem'

type Props = { account?: api.BankAccount | null; card?: api.InstantPayCard | null }

/** Where a payout goes. */
export function DestinationRows({ account, card }: Props) {
  const { t } = useTranslation()
  return (
    <>
      <DetailItem title={t('bank-account:holders-name')} detail={account?.holdersName} />
      <DetailItem title={t('bank-account:routing-number')} detail={stringMasker(account?.routingNumber)} />
      <DetailItem title={t('bank-account:account-number')} detail={stringMasker(account?.accountNumber)} />
      <DetailItem
        title={t('balance:detail.card')}
        detail={card && <SelectedPaymentMethod paymentMethod={toPaymentMethodFromInstantPayCard(card)} />}
      />
    </>
  )
}

function SelectedPaymentMethod({ paymentMethod }: { paymentMethod: api.PaymentMethod }) {
  const { format } = useCreditCardFormat()
  const kind = paymentMethodIconTypeWithPaymentMethod(paymentMethod)
  return (
    <View style={styles.method}>
      {kind && <PaymentMethodIcon type={kind} />}
      <Text typography="p3" style={styles.number}>
        {format(paymentMethod)}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  method: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: spacings.tiny },
  number: { flexShrink: 1 },
})
