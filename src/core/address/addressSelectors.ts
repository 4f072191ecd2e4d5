import { createAppSelector } from '@/core/store/createAppSelector'
import type { AppState } from '@/core/store/types'
import type { api } from '@/schema/api'

const selectAddressesById = (state: AppState) => state.entity.deliverAddresses

export const findDefaultAddress = (addresses: Record<string, api.DeliverAddress | undefined>) =>
  Object.values(addresses).find((address) => address?.isDefault)

export const makeSelectDefaultAddress = () =>
  createAppSelector('makeSelectDefaultAddress', [selectAddressesById], findDefaultAddress)

export const makeSelectAddresses = () =>
  createAppSelector('makeSelectAddresses', [selectAddressesById], (addresses) => Object.values(addresses))
