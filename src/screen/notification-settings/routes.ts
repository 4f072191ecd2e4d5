/**
 * Adds the NotificationsSettings route to the shared typing; it takes no params.
 */
declare module '@/core/navigation/routes' {
  interface Routes {
    NotificationsSettings: undefined
  }
}
