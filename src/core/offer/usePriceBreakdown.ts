/*
 * Asks the backend for the sales fees at a price and works out the seller's earnings from them and
 * the item's shipping fee. The effect stores each answer together with the item and price it was
 * asked for. The render uses an answer only while both still match the arguments, so fees for an
 * earlier price are never shown beside a new one.
 */
import { useState } from 'react'
import { getSalesFees } from '@/core/api/endpoints/sell'
import { type ErrorResult, toFriendlyErrorMessage } from '@/core/api/errorResult'
import { calculateEarning, calculateMaximumSellerShippingFee } from '@/core/item/itemPrices'
import { useItemData } from '@/core/item/useItemData'
import { useEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { api } from '@/schema/api'

export type PriceBreakdown = { salesFees: api.SalesFee[]; shippingFee: number; earnings: number }

type Result = {
  isLoading: boolean
  errorResult?: Pick<ErrorResult, 'friendlyErrorMessage'>
  priceBreakdown?: PriceBreakdown
}

type Answer = { itemId: string; price: number; salesFees?: api.SalesFee[]; error?: unknown }

/** What the seller is left with at this price. Loading for as long as there is no price. */
export function usePriceBreakdown({ itemId, price }: { itemId: string; price?: number | null }): Result {
  const { status, detail } = useItemData(itemId)
  const [answer, setAnswer] = useState<Answer>()

  useEffectWithAutoCleanup(
    ({ dispatchWAC }) => {
      // Zero counts as no price too.
      if (!price) return
      const data = new api.SmartSalesFeeRequest({ itemId, sellItem: new api.SellItem({ price }) })
      dispatchWAC(getSalesFees({ data })).then((action) => {
        if (getSalesFees.fulfilled.match(action)) setAnswer({ itemId, price, salesFees: action.payload.fees })
        else if (!action.meta.aborted) setAnswer({ itemId, price, error: action.payload })
      })
    },
    [itemId, price],
  )

  // When the price goes from 500 to 600, this render runs before the effect and still finds the
  // answer for 500, so it reports loading straight away.
  if (status === 'loading' || answer?.itemId !== itemId || answer.price !== price) return { isLoading: true }
  const { salesFees, error } = answer
  // Fees without item details end here as well, with error undefined.
  if (!salesFees || !detail) {
    return { isLoading: false, errorResult: { friendlyErrorMessage: toFriendlyErrorMessage(error) } }
  }
  const shippingFee = calculateMaximumSellerShippingFee(detail)
  const earnings = calculateEarning({ price, salesFees, shippingFee })
  return { isLoading: false, priceBreakdown: { salesFees, shippingFee, earnings } }
}
