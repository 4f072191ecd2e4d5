/** `listingId` names the form from which the flow was opened. */
export type ItemAuthenticationParams = { itemId: string; listingId?: string }

declare module '@/core/navigation/routes' {
  interface Routes {
    ItemAuthentication: ItemAuthenticationParams
    ItemAuthenticationForm: undefined
    ItemAuthenticationCamera: { photoTypeId?: string } | undefined
  }
}
