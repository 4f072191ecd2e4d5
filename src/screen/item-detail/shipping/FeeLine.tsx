/*
 * Writes a delivery fee on one line, optionally with the former fee and an arrival time. A fee of
 * 0 reads as free, even for an estimate. With a fee of 500 and a former fee of 800 both amounts
 * appear; equal amounts show one.
 */
import { useTranslation } from 'react-i18next'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { FormerPrice, PriceText } from '@/core/money/PriceText'
import { Text } from '@/design'

type Props = {
  fee: number
  /** Struck through when the fee is lower. */
  formerFee: number
  isEstimate?: boolean
  /**
   * Undefined leaves out the separator too.
   */
  eta?: string
}

export function FeeLine({ fee, formerFee, isEstimate, eta }: Props) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const amount = formatCurrency(fee)
  const price = isEstimate ? t('item-detail:local-delivery-dynamic-price', { defaultPrice: amount }) : amount

  return (
    <PriceText typography="p2">
      {fee === 0 ? t('item-detail:free') : price}
      {fee < formerFee && (
        <>
          {' '}
          <FormerPrice>{formatCurrency(formerFee)}</FormerPrice>
        </>
      )}
      {eta !== undefined && (
        <>
          <Text color="mediumGray">{'  |  '}</Text>
          {eta}
        </>
      )}
    </PriceText>
  )
}
