/*
 * Offers the seller a switch to the suggested zip code while the form still has the saved one. A
 * selector derives the code to offer, an effect raises the alert when that code appears or
 * changes, and accepting it updates the form and fetches the shipping state anew.
 */
import { useEffect, useEffectEvent } from 'react'
import { useTranslation } from 'react-i18next'
import { useListingContext } from '@/core/listing/listingContext'
import { useAppDispatch } from '@/core/store/hooks'
import { useAlert } from '@/core/ui/useAlert'
import { api } from '@/schema/api'
import { fetchShippingState } from '../operations/deliveryOperations'
import { updateShippingZipCode } from '../state/listingSlice'
import { useListingForm } from './useListingForm'

/** An item or a draft from before a move can ship from the new address, unless its seller has just chosen another. */
export function useZipCodeOffer() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  const { showAlert } = useAlert()
  const newZipCode = useListingForm(
    ({ saved, deliveryFieldState, sellItem: { shippingZipCode }, suggestedZipCode }) => {
      // Waits for the delivery data. Once the seller picks another zip code, the two differ and
      // the offer lapses.
      const isAsSaved = deliveryFieldState && saved?.sellItem?.shippingZipCode === shippingZipCode
      return isAsSaved && suggestedZipCode !== shippingZipCode ? suggestedZipCode : undefined
    },
  )

  // As an effect event it sees current values without being a dependency, so a rerender does not
  // raise the alert again.
  const offer = useEffectEvent((zipCode: string) => {
    const operation = api.ListingUserOperationType.LISTING_USER_OPERATION_CHANGE_ADDRESS
    function change() {
      // Goes first, so the store already holds the new zip code when the fetch starts.
      dispatch(updateShippingZipCode({ id, shippingZipCode: zipCode }))
      dispatch(fetchShippingState({ id, operation }))
    }
    showAlert({
      title: t('listing:change-zip.title', { zipCode }),
      message: t('listing:change-zip.message'),
      dismissButton: { text: t('listing:change-zip.keep') },
      actionButtons: [{ text: t('listing:change-zip.change'), onPress: change }],
    })
  })
  useEffect(() => {
    if (newZipCode) offer(newZipCode)
  }, [newZipCode])
}
