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

const selectSizeGroup = makeSelectSizeGroupWithCategoryId()

export function useCanListOrUpdate() {
  const price = useListingForm((form) => form.sellItem.price)
  const { isValid = false } = usePriceValidation({ price, earnings: useListingSelector(makeSelectYouEarn) })
  const isSettled = useListingForm(
    (form) => !form.isHashtagLengthExceeded && form.deliveryFieldAvailability === 'available' && !!form.salesFees,
  )
  return !useAuthenticationInProcess() && isValid && isSettled
}

function useRequiredMetadataValidation() {
  const invalidFieldName = useListingForm((form) => findMissingField(form.fieldValues)?.name)
  return invalidFieldName === undefined ? ({ isValid: true } as const) : ({ isValid: false, invalidFieldName } as const)
}

export function useListingValidation() {
  const { t } = useTranslation()
  const store = useAppStore()
  const { id, isLiteListing } = useListingContext()
  const metadata = useRequiredMetadataValidation()

  function checkDetails({ description, categoryId, conditionId, sizeId }: api.SellItem) {
    if (!isDescriptionValid(description)) return t('listing:validation.description')
    if (!categoryId) return t('listing:validation.category')
    if (!conditionId) return t('listing:validation.condition')
    if (!sizeId && selectSizeGroup(store.getState(), { categoryId })) return t('listing:validation.size')
    return metadata.isValid ? undefined : t('listing:validation.details', { field: metadata.invalidFieldName })
  }

  /** What the seller has to mend first; nothing when the form may be sent. */
  function handleValidate() {
    const form = selectForm(store.getState(), { id })
    if (!form || !arePhotosValid(form.photos)) return t('listing:validation.photo')
    if (isAnyPhotoUploading(form.photos)) return t('listing:validation.photo-uploading')
    if (!form.deliveryFieldState) return t('listing:validation.delivery')
    if (!isTitleValid(form.sellItem.name)) return t('listing:validation.title')
    const imeiMessage = isIMEIValid(form.sellItem.imei, form.imei) ? undefined : t('listing:validation.imei')
    return (isLiteListing ? undefined : checkDetails(form.sellItem)) ?? imeiMessage
  }

  return { handleValidate }
}
