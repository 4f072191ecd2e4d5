import { useCallback } from 'react'
import { useTranslation } from 'react-i18next'
import { useListingContext } from '@/core/listing/listingContext'
import { useAppDispatch } from '@/core/store/hooks'
import { useAlert } from '@/core/ui/useAlert'
import { useDialog } from '@/design'
import { api } from '@/schema/api'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'
import { useIsMountedRef } from '@/util/useIsMountedRef'
import { fetchShippingState } from '../operations/deliveryOperations'
import { fetchOfferConfig, fetchSellItem } from '../operations/fillOperations'
import { updateShippingZipCode } from '../state/listingSlice'

/** Fills the form from the item that it was opened for. */
export function useFillFromItem() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { id, args, complete } = useListingContext()
  const { showAlert } = useAlert()
  const { showDialog } = useDialog()
  const isMounted = useIsMountedRef()

  function offerZipCode(zipCode: string) {
    function change() {
      dispatch(updateShippingZipCode({ id, shippingZipCode: zipCode }))
      dispatch(
        fetchShippingState({ id, operation: api.ListingUserOperationType.LISTING_USER_OPERATION_CHANGE_ADDRESS }),
      )
    }
    showAlert({
      title: t('listing:change-zip.title', { zipCode }),
      message: t('listing:change-zip.message'),
      dismissButton: { text: t('listing:change-zip.keep') },
      actionButtons: [{ text: t('listing:change-zip.change'), onPress: change }],
    })
  }

  const fill = useAutoUpdatedRef(async () => {
    if (args.mode === 'edit') dispatch(fetchOfferConfig({ id }))
    const result = await dispatch(fetchSellItem({ id }))
    if (!isMounted.current) return
    if (fetchSellItem.fulfilled.match(result)) {
      if (result.payload.showModalToChangeZip) offerZipCode(result.payload.showModalToChangeZip.zipCode)
    } else if (result.payload === api.Error.Code.LOCAL_FURNITURE_UNSUPPORTED) {
      showDialog({
        title: t('common:local-furniture-unsupported-error.title'),
        bodyText: t('common:local-furniture-unsupported-error.message'),
        primaryButtonProps: { title: t('common:local-furniture-unsupported-error.button-ok') },
        onDismiss: complete,
      })
    }
  })
  return useCallback(() => void fill.current(), [fill])
}
