/*
 * Opens the address list and, when the seller returns, fetches the shipping state again as an
 * address change.
 */
import { useListingContext } from '@/core/listing/listingContext'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { api } from '@/schema/api'
import { fetchShippingState } from '../operations/deliveryOperations'

/** The form ships from the default address that the seller comes back with. */
export function useOpenAddresses() {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { id } = useListingContext()

  return () => {
    // Ignores a second tap while the list is already opening, which would add another listener and
    // fetch twice.
    if (!navigation.isFocused()) return
    navigation.navigate('AddressList')
    // The listener removes itself on the first focus, so later returns from other screens don't
    // fetch again.
    const stopListening = navigation.addListener('focus', () => {
      stopListening()
      const operation = api.ListingUserOperationType.LISTING_USER_OPERATION_CHANGE_ADDRESS
      runAfterNavigation(() => dispatch(fetchShippingState({ id, operation })))
    })
  }
}
