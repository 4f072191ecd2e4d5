/*
 * Draws what can cover the listing screens: the dialogs at the end of the process, the warning
 * before an edit and the loading overlays. The form's state decides what is visible, and the
 * buttons change that state instead of closing anything themselves. The end dialogs share one
 * provider that is given a single active modal, whereas the warning and the loading overlays
 * follow their own flags.
 */
import { useIsFocused } from '@react-navigation/native'
import { useTranslation } from 'react-i18next'
import { useListingContext } from '@/core/listing/listingContext'
import { bundle_offer_edit_item } from '@/core/offer/bundleEvents'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { SynchronizedModalsContextProvider } from '@/core/ui/SynchronizedModalsContext'
import { Dialog, DialogContent, LoadingStateOverlay, TextButton } from '@/design'
import { useListingForm, useListingSelector } from '../hooks/useListingForm'
import { makeIsAuthenticateModalVisible } from '../state/listingSelectors'
import { hideShowEditWarningDialog } from '../state/listingSlice'
import { ListingCompleteModal, ListingDeleteModal } from './endModals'
import { ListingAuthenticateModal } from './ListingAuthenticateModal'
import { ListingModals } from './listingModals'

/** Lies above every screen of the listing stack. */
export function ListingOverlayComponents() {
  return (
    <>
      <ListingProcessModals />
      <ListingEditWarningDialog />
      <ListingLoading />
    </>
  )
}

function useActiveModalOnListingScreen() {
  const step = useListingForm((form) => form.currentStep)
  const offersAuthentication = useListingSelector(makeIsAuthenticateModalVisible)
  // A modal would also cover what lies on top of the stack, such as a checkout.
  if (!useIsFocused()) return null
  // The order is a priority. Authentication comes before the step, so a completed listing that
  // qualifies shows that offer first and gets its completion dialog when the selector no longer
  // holds.
  if (offersAuthentication) return ListingModals.LISTING_AUTHENTICATE_MODAL
  if (step === 'completed') return ListingModals.LISTING_COMPLETE_MODAL
  return step === 'deleted' ? ListingModals.LISTING_DELETE_MODAL : null
}

function ListingProcessModals() {
  // The three dialogs compare themselves with one active modal, so two of them are not active
  // together; null leaves them all hidden.
  return (
    <SynchronizedModalsContextProvider activeModal={useActiveModalOnListingScreen()}>
      <ListingCompleteModal />
      <ListingAuthenticateModal />
      <ListingDeleteModal />
    </SynchronizedModalsContextProvider>
  )
}

function ListingEditWarningDialog() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { id, args, complete } = useListingContext()
  const isVisible = useListingForm((form) => !!form.showEditWarningDialog)
  // Also used for the backdrop and the back button: both close the warning and leave the seller in
  // the form.
  const hide = () => dispatch(hideShowEditWarningDialog({ id }))

  function edit() {
    // Just the edit arguments are sure to carry an itemId, so the check is needed for the type as
    // well as for the event.
    if (args.mode === 'edit') dispatch(bundle_offer_edit_item.trackThunk({ itemId: args.itemId }))
    hide()
  }

  function leave() {
    // The button says never mind, but it gives up the edit and not the warning: shouldGoBack asks
    // to go back, and complete() then ends the listing flow.
    dispatch(hideShowEditWarningDialog({ id, shouldGoBack: true }))
    complete()
  }

  return (
    <Dialog isVisible={isVisible} showCloseButton={false} onBackdropPress={hide} onBackButtonPress={hide}>
      <DialogContent
        title={t('listing:edit-warning.title')}
        bodyText={t('listing:edit-warning.body')}
        primaryButton={<TextButton kind="filledPrimary" title={t('listing:edit-item')} onPress={edit} />}
        secondaryButton={<TextButton kind="text" title={t('common:never-mind')} onPress={leave} />}
      />
    </Dialog>
  )
}

/**
 * Defined outside the component, so the overlay gets the same object on each render.
 */
const FULL_SCREEN = { name: 'standard', fullscreen: true } as const

function ListingLoading() {
  const { t } = useTranslation()
  const { args } = useListingContext()
  const isFetching = useListingForm((form) => form.isFetchingSellItem)
  // This flag belongs to the camera state and not to one form, unlike the other three.
  const isCompressing = useAppSelector((state) => state.camera.isCompressingImages)
  const isSending = useListingForm((form) => form.isProcessingList)
  const isSaving = useListingForm((form) => form.isSavingListing)

  // The conditions are independent of each other, so more than one overlay can be up at a time.
  // Sending a new listing shows the logo with a label; sending in another mode shows the plain
  // full-screen kind, as saving does.
  return (
    <>
      {(isFetching || isCompressing) && <LoadingStateOverlay />}
      {isSending && (
        <LoadingStateOverlay kind={args.mode === 'new' ? { name: 'logo', label: t('listing:posting') } : FULL_SCREEN} />
      )}
      {isSaving && <LoadingStateOverlay kind={FULL_SCREEN} />}
    </>
  )
}
