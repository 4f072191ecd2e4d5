/*
 * Shows the delivery options as a scrolling page of their own, padded by the bottom inset to clear
 * the system area.
 */
import { ScrollView } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { ListingDeliveryOptions } from '../delivery/ListingDeliveryOptions'

export function LiteListingDeliveryOptionsScreen() {
  return (
    <ScrollView contentContainerStyle={{ paddingBottom: useSafeAreaInsets().bottom }}>
      <ListingDeliveryOptions />
    </ScrollView>
  )
}
