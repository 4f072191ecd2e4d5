import type { api, Fields } from '@/schema/api'

type Item = { itemId: string }

/** Fields that the backend left out are absent. */
export type ShippingAdjustmentData = { type: 'overweight' | 'underpaid' } & Fields<api.ShippingUnderpaidInfo>

type CancellationRoutes = {
  OrderCancellationReasons: Item & { reasons: api.OrderStatusCancelContent.Reason[] }
  OrderCancellationWarning: Item & { reasonId: string; orderId: string }
  OrderCancellationSuccess: { isSeller: boolean; isFirstCancelSeller: boolean }
  OrderCancelFeedback: Item
}

type CancellationScreen = {
  [Name in keyof CancellationRoutes]: { screen: Name; params: CancellationRoutes[Name] }
}[keyof CancellationRoutes]

declare module '@/core/navigation/routes' {
  interface Routes extends CancellationRoutes {
    /** `cancelItem` starts the cancellation as soon as the order is there. */
    OrderStatus: Item & { cancelItem?: boolean }
    OrderCancellation: CancellationScreen
    ShippingQRCode: Item & { isQrCode: boolean }
    ShippingAdjustment: Item & { shippingAdjustmentData: ShippingAdjustmentData }
  }
}
