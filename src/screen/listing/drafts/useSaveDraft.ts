import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import type { ErrorHandler } from '@/core/api/errorResult'
import { useListingContext } from '@/core/listing/listingContext'
import { useAppDispatch, useAppStore } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { useAlert } from '@/core/ui/useAlert'
import { discardKept, saveDraft } from '../operations/draftOperations'
import { DraftValidationStatus, makeDraftValidator, selectForm } from '../state/listingSelectors'
import { isAnyPhotoUploading, isTitleValid } from '../state/validators'

/** Saves the form as a draft and goes on only after success. Whatever stops it, the seller is told. */
export function useSaveDraft() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const store = useAppStore()
  const { id } = useListingContext()
  const { showToast } = useToast()
  const { showAlert } = useAlert()
  const [validate] = useState(makeDraftValidator)

  const showError: ErrorHandler = ({ apiError }) =>
    showAlert({ title: t('common:error'), message: apiError?.error?.message || t('listing:drafts.save-failed') })

  return async (onSaved: () => unknown) => {
    const form = selectForm(store.getState(), { id })
    if (!form) return
    if (validate(store.getState(), { id }) === DraftValidationStatus.TITLE_NOT_VALID)
      return void showToast(t('listing:title-not-valid'))
    if (isAnyPhotoUploading(form.photos)) return void showToast(t('listing:validation.photo-uploading'))
    if (saveDraft.fulfilled.match(await dispatch(saveDraft(id), showError))) await onSaved()
  }
}

/** Puts something else into the form without losing what the seller has entered. */
export function useReplaceForm({ savesUnedited = false } = {}) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const store = useAppStore()
  const { id } = useListingContext()
  const { showAlert } = useAlert()
  const save = useSaveDraft()

  return async (replace: () => unknown) => {
    const form = selectForm(store.getState(), { id })
    if (!form) return
    if (isTitleValid(form.sellItem.name) && (form.userEdited || savesUnedited)) return save(replace)
    if (!form.userEdited) return void (await replace())
    function discard() {
      dispatch(discardKept(id))
      replace()
    }
    showAlert({
      message: t('listing:save-new-draft.discard-editing'),
      actionButtons: [{ text: t('listing:save-new-draft.discard'), style: 'destructive', onPress: discard }],
    })
  }
}
