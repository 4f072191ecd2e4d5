export type CartParams = { itemDetailStateId?: string }

declare module '@/core/navigation/routes' {
  interface Routes {
    Cart: CartParams | undefined
  }
}
