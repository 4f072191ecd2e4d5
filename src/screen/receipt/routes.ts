export type OrderDetailsParams = { itemId: string }

declare module '@/core/navigation/routes' {
  interface Routes {
    OrderDetails: OrderDetailsParams
  }
}
