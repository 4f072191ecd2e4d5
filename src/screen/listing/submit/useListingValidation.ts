/*
 * Checks the listing form in two stages. A light check of price, delivery, fees and hashtag length
 * decides whether the button can be pressed at all. A fuller one runs at the press and names the
 * first fault, with a message for the toast and the form item to scroll to.
 */
import { useTranslation } from 'react-i18next'
import { useListingContext } from '@/core/listing/listingContext'
import { makeSelectSizeGroupWithCategoryId } from '@/core/master/masterSelectors'
import { useAppStore } from '@/core/store/hooks'
import type { api } from '@/schema/api'
import { useAuthenticationInProcess, useListingForm, useListingSelector } from '../hooks/useListingForm'
import { usePriceValidation } from '../hooks/usePriceValidation'
import { makeSelectYouEarn, selectForm } from '../state/listingSelectors'
import {
  arePhotosValid,
  findMissingField,
  isAnyPhotoUploading,
  isDescriptionValid,
  isIMEIValid,
  isTitleValid,
} from '../state/validators'

/**
 * Made once for the module, so that a check doesn't build a new selector each time.
 */
const selectSizeGroup = makeSelectSizeGroupWithCategoryId()

export function useCanListOrUpdate() {
  const price = useListingForm((form) => form.sellItem.price)
  const { isValid = false } = usePriceValidation({ price, earnings: useListingSelector(makeSelectYouEarn) })
  const isSettled = useListingForm(
    (form) => !form.isHashtagLengthExceeded && form.deliveryFieldAvailability === 'available' && !!form.salesFees,
  )
  // The hook stands first because `&&` would skip it after a false value, and React needs the same
  // hooks on every render.
  return !useAuthenticationInProcess() && isValid && isSettled
}

/**
 * The constant types let a check of `isValid` tell the compiler whether `invalidFieldName` is
 * there.
 */
function useRequiredMetadataValidation() {
  const invalidFieldName = useListingForm((form) => findMissingField(form.fieldValues)?.name)
  return invalidFieldName === undefined ? ({ isValid: true } as const) : ({ isValid: false, invalidFieldName } as const)
}

export function useListingValidation() {
  const { t } = useTranslation()
  const store = useAppStore()
  const { id, isLiteListing } = useListingContext()
  const metadata = useRequiredMetadataValidation()

  const missing = (item: string, message: string) => ({ item, message })

  function checkDetails({ description, categoryId, conditionId, sizeId }: api.SellItem) {
    if (!isDescriptionValid(description)) return missing('description', t('listing:validation.description'))
    if (!categoryId) return missing('category', t('listing:validation.category'))
    if (!conditionId) return missing('condition', t('listing:validation.condition'))
    // A size is asked for only if the category has a size group.
    if (!sizeId && selectSizeGroup(store.getState(), { categoryId }))
      return missing('size', t('listing:validation.size'))
    if (metadata.isValid) return undefined
    return missing('details', t('listing:validation.details', { field: metadata.invalidFieldName }))
  }

  /** What the seller has to mend first, and where; nothing when the form may be sent. */
  function handleValidate() {
    // Read from the store at the call, so the check sees the form as it is at that moment and not
    // as last rendered.
    const form = selectForm(store.getState(), { id })
    if (!form || !arePhotosValid(form.photos)) return missing('photos', t('listing:validation.photo'))
    if (isAnyPhotoUploading(form.photos)) return missing('photos', t('listing:validation.photo-uploading'))
    if (!form.deliveryFieldState) return missing('delivery', t('listing:validation.delivery'))
    if (!isTitleValid(form.sellItem.name)) return missing('name', t('listing:validation.title'))
    // Worked out early but reported last: with both a missing size and a faulty IMEI, the size is
    // named first. A lite listing skips the details but not the IMEI.
    const imeiFault = isIMEIValid(form.sellItem.imei, form.imei)
      ? undefined
      : missing('imei', t('listing:validation.imei'))
    return (isLiteListing ? undefined : checkDetails(form.sellItem)) ?? imeiFault
  }

  return { handleValidate }
}
