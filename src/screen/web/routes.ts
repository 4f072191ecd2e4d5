/**
 * Adds the web stack's routes and their parameters to the app's route types.
 */
export type WebStackParams = { url: string; helpCenterPath?: string }

declare module '@/core/navigation/routes' {
  interface Routes {
    WebStack: WebStackParams
    Web: undefined
  }
}
