import { api } from '@/schema/api'

const { ItemGroup } = api.CheckoutItemsDetails

/** Gives the answers about a single item the form in which a cart is answered. */
export function convertToLineItemDetail(
  { order, quadpayInit }: api.OrderResponse,
  { salesTaxes }: api.SalesTaxResponse,
  { coupons }: api.CouponResponse,
  itemId: string,
) {
  if (!order) return undefined
  const { shippingPayerId, shippingCarrierOptions, isShippingTevi } = order
  const item = new api.CheckoutItemsContent.RequestItem({
    id: itemId,
    shippingClassId: shippingCarrierOptions[0]?.shippingClass?.id,
  })
  const group = new ItemGroup({
    checkoutItems: [new ItemGroup.CheckoutItem({ itemId })],
    shippingPayerId,
    shippingCarrierOptions,
    isShippingTevi,
    salesTax: salesTaxes[itemId],
    coupons,
  })
  return new api.CheckoutLineItemDetail({
    lineItem: new api.CheckoutLineItem({
      type: api.CheckoutLineItem.Type.ITEMS,
      checkoutItemsContent: new api.CheckoutItemsContent({ items: [item] }),
    }),
    checkoutItemsDetails: new api.CheckoutItemsDetails({ itemGroups: [group], quadpayInit }),
  })
}

export const convertToExecutionLineItemDetail = ({ completionBody }: api.TransactionResponse, itemId?: string) =>
  new api.CheckoutExecutionLineItemDetail({
    checkoutExecutionItemsDetails: new api.CheckoutExecutionItemsDetails({
      completionBody,
      successfulItemGroups: itemId ? [new api.CheckoutExecutionItemsDetails.ItemGroup({ itemIds: [itemId] })] : [],
    }),
  })
