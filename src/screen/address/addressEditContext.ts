import { createContext } from 'react'
import { createRequiredContextHook } from '@/util/createRequiredContextHook'
import type { AddressEditParams } from './routes'

type AddressEdit = {
  args: AddressEditParams
  /** Closes the stack. The toast shows on what stays. */
  complete: (toast?: string) => void
}

export const AddressEditContext = createContext<AddressEdit | undefined>(undefined)

export const useAddressEditContext = createRequiredContextHook(AddressEditContext, 'AddressEditContext')
