/*
 * Loads the data of an existing item into the form and returns a callback that starts the loading.
 * If the item turns out to be unsupported local furniture, a dialog explains this, and dismissing
 * it completes the listing flow.
 */
import { useCallback } from 'react'
import { useTranslation } from 'react-i18next'
import { useListingContext } from '@/core/listing/listingContext'
import { useAppDispatch } from '@/core/store/hooks'
import { useDialog } from '@/design'
import { api } from '@/schema/api'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'
import { useIsMountedRef } from '@/util/useIsMountedRef'
import { fetchOfferConfig, fetchSellItem } from '../operations/fillOperations'

/** Fills the form from the item that it was opened for. */
export function useFillFromItem() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { id, args, complete } = useListingContext()
  const { showDialog } = useDialog()
  const isMounted = useIsMountedRef()

  const fill = useAutoUpdatedRef(async () => {
    // Not awaited, so the offer config and the item load side by side.
    if (args.mode === 'edit') dispatch(fetchOfferConfig({ id }))
    const result = await dispatch(fetchSellItem({ id }))
    // The screen may have gone during the fetch; a dialog would then appear over some other page.
    if (!isMounted.current) return
    if (result.payload === api.Error.Code.LOCAL_FURNITURE_UNSUPPORTED) {
      showDialog({
        title: t('common:local-furniture-unsupported-error.title'),
        bodyText: t('common:local-furniture-unsupported-error.message'),
        primaryButtonProps: { title: t('common:local-furniture-unsupported-error.button-ok') },
        onDismiss: complete,
      })
    }
  })
  // Depends on the ref rather than on the function in it, so callers can list the callback as an
  // effect dependency.
  return useCallback(() => void fill.current(), [fill])
}
