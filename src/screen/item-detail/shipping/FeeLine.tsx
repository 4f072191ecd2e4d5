import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { Text } from '@/design'

type Props = {
  fee: number
  /** Struck through when the fee is lower. */
  formerFee: number
  isEstimate?: boolean
  eta?: string
}

export function FeeLine({ fee, formerFee, isEstimate, eta }: Props) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const amount = formatCurrency(fee)
  const price = isEstimate ? t('item-detail:local-delivery-dynamic-price', { defaultPrice: amount }) : amount

  return (
    <Text typography="p2">
      {fee === 0 ? t('item-detail:free') : price}
      {fee < formerFee && (
        <>
          {' '}
          <Text color="mediumGray" style={styles.struck}>
            {formatCurrency(formerFee)}
          </Text>
        </>
      )}
      {eta !== undefined && (
        <>
          <Text color="mediumGray">{'  |  '}</Text>
          {eta}
        </>
      )}
    </Text>
  )
}

const styles = StyleSheet.create({
  struck: { textDecorationLine: 'line-through' },
})
