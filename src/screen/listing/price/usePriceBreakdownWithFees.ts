import { useTranslation } from 'react-i18next'
import { negative } from '@/core/format/money'
import type { PriceLine } from '@/core/money/PriceBreakdownEntry'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import { makeIsValidShippingCostSelected, makeSelectSellingFees, makeSelectYouEarn } from '../state/listingSelectors'

type Options = {
  listingContextId: string
  isLiteListing?: boolean
  itemsBeforeFees?: PriceLine[]
  itemsAfterFees?: PriceLine[]
}

export const sumLook = {
  titleColor: 'darkGray',
  titleTypography: 'h5',
  valueColor: 'darkGray',
  valueTypography: 'h5',
} as const

const liteLook = { titleColor: 'darkGray', valueColor: 'darkGray', valueTypography: 'p2' } as const

export function usePriceBreakdownWithFees(options: Options): PriceLine[] {
  const { listingContextId: id, isLiteListing = false, itemsBeforeFees = [], itemsAfterFees = [] } = options
  const { t } = useTranslation()
  const { salesFees, shippingFee } = useMemoizedAppSelector(makeSelectSellingFees, (state, select) =>
    select(state, { id }),
  )
  const earnings = useMemoizedAppSelector(makeSelectYouEarn, (state, select) => select(state, { id }))
  const paysShipping = useMemoizedAppSelector(makeIsValidShippingCostSelected, (state, select) => select(state, { id }))

  if (earnings === undefined || !salesFees) {
    if (isLiteListing) return []
    return [{ title: t('listing:you-earn'), value: 0, ...liteLook, valueTypography: 'h5' }]
  }

  const deduction = (title: string, amount: number, tooltip?: string): PriceLine => ({
    title,
    tooltip,
    value: negative(amount),
    titleTypography: 'p2',
    valueTypography: 'p2',
  })
  const lines = [
    ...itemsBeforeFees,
    ...salesFees.map((fee) => deduction(fee.message, fee.calculatedFee, fee.extraMessage)),
    ...(paysShipping ? [deduction(t('listing:shipping'), shippingFee)] : []),
    ...itemsAfterFees,
  ]
  return isLiteListing ? lines.map((line) => ({ ...line, ...liteLook })) : lines
}
