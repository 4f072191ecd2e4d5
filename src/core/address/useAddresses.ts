import { getDeliverAddresses } from '@/core/api/endpoints/address'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import type { LoadOptions } from '@/core/ui/list/useFirstLoad'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { makeSelectAddresses } from './addressSelectors'

/** The user's addresses for a `LoadableView`, loaded whenever the screen is shown. */
export function useAddresses(options?: LoadOptions) {
  const addresses = useMemoizedAppSelector(makeSelectAddresses)
  const load = useLoadable({ select: (state) => state.address.list, load: getDeliverAddresses, ...options })
  return { ...load, data: load.data && addresses }
}
