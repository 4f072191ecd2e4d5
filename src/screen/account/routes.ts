export {}

declare module '@/core/navigation/routes' {
  interface Routes {
    Profile: undefined
    EditProfile: undefined
    EditAccount: undefined
    DeleteAccount: undefined
    DeleteAccountBottomSheet: undefined
    Settings: undefined
    Licenses: undefined
  }
}
