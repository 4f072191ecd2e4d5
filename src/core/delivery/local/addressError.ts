import { api } from '@/schema/api'

const { LOCAL_DELIVERY_UNAVAILABLE, INVALID_PARAMETER } = api.Error.Code

/** Trying again won't help with this failure, but another address may. */
export const hasLocalDeliveryUnavailableAddressError = (failure: { code?: api.Error.Code } | undefined) =>
  failure?.code === LOCAL_DELIVERY_UNAVAILABLE || failure?.code === INVALID_PARAMETER
