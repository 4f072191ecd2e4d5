/*
 * Supplies what the envelope warning needs: whether the price exceeds the protection, the
 * protected amount, and a way to the size editor. The price check follows the form as it changes,
 * while the editor's parameters are gathered when it is opened.
 */
import { useListingContext } from '@/core/listing/listingContext'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppStore } from '@/core/store/hooks'
import { api } from '@/schema/api'
import { useListingForm } from '../hooks/useListingForm'
import { useEnvelopeProtection } from '../shipping/shippingHooks'
import { makeSelectPackageWeight, selectForm } from '../state/listingSelectors'

export function useOpenSizeEditor() {
  const store = useAppStore()
  const navigation = useAppNavigation()
  const { id } = useListingContext()

  // Reads the store at the moment of the call, so the editor starts from current values and the
  // calling component needn't render again for each change. Without a form nothing opens; a
  // missing weight becomes 0 and missing dimensions an empty object.
  return () => {
    const form = selectForm(store.getState(), { id })
    if (!form) return
    const { packageDimension, shippingPayerId, isShippingTevi, suggestedShippingClassIds } = form.sellItem
    navigation.navigate('StandardShippingSizeEdit', {
      id,
      weight: makeSelectPackageWeight()(store.getState(), { id }) ?? 0,
      dimensions: packageDimension ?? new api.ShippingPackageDimension(),
      shippingPayerId,
      isShippingTevi,
      suggestedShippingClassIds,
      exhibitToken: form.exhibitToken,
    })
  }
}

/** For the warning before an item is listed in an envelope that doesn't protect its price. */
export function useEnvelopeShippingClassValidation() {
  const price = useListingForm((form) => form.sellItem.price)
  // Looks at the first chosen shipping class. An unknown amount gives no warning, nor does a price
  // equal to it: with 2000 protected, 2000 passes and 2001 warns.
  const { isEnvelope, amount } = useEnvelopeProtection(useListingForm((form) => form.sellItem.shippingClassIds[0]))
  return {
    isItemPriceOverShippingClassProtection: isEnvelope && amount !== undefined && price > amount,
    envelopeShippingProtection: amount,
    navigateToListingStandardSizeEditScreen: useOpenSizeEditor(),
  }
}
