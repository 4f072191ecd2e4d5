declare module '@/core/navigation/routes' {
  interface Routes {
    EditProfile: undefined
    EditAccount: undefined
    DeleteAccount: undefined
    DeleteAccountBottomSheet: undefined
    Settings: undefined
    Licenses: undefined
  }
}
