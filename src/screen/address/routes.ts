import type { api } from '@/schema/api'

export type OnSaveAddress = (saved: { address: api.DeliverAddress }) => void

/** Without an id the address is new. A saved address becomes the default one. */
export type AddressEditParams = { id?: number; onSaveAddress?: OnSaveAddress }

declare module '@/core/navigation/routes' {
  interface Routes {
    AddressList: undefined
    AddressEditStack: AddressEditParams | undefined
    AddressEdit: undefined
    AddressEditVerification: Pick<api.DeliverAddressVerifyResponse, 'message' | 'inputAddress' | 'modifiedAddress'>
  }
}
