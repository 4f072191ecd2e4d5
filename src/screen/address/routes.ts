import type { api } from '@/schema/api'

/** Without an id the address is new. A saved address becomes the default one, unless `keepsDefault`. */
export type AddressEditParams = {
  id?: number
  keepsDefault?: boolean
  onSaveAddress?: (saved: { address: api.DeliverAddress }) => void
}

declare module '@/core/navigation/routes' {
  interface Routes {
    AddressList: undefined
    AddressEditStack: AddressEditParams | undefined
    AddressEdit: undefined
    AddressEditVerification: Pick<api.DeliverAddressVerifyResponse, 'message' | 'inputAddress' | 'modifiedAddress'>
  }
}
