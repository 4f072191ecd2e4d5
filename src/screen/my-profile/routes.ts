declare module '@/core/navigation/routes' {
  interface Routes {
    Profile: undefined
  }
}
