import { useIsFocused } from '@react-navigation/native'
import { useEffect, useEffectEvent, useRef } from 'react'
import { AppState } from 'react-native'
import { getItem } from '@/core/api/endpoints/item'
import { getListingOpen } from '@/core/api/endpoints/listing'
import { doNothing } from '@/core/api/errorHandlers'
import { useListingContext } from '@/core/listing/listingContext'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppDispatch, useAppSelector, useAppStore } from '@/core/store/hooks'
import { api } from '@/schema/api'
import { useChangeTrackingEffect } from '@/util/useChangeTrackingEffect'
import { useFillFromItem } from './hooks/useFillFromItem'
import { useListingForm } from './hooks/useListingForm'
import { useZipCodeOffer } from './hooks/useZipCodeOffer'
import { fetchShippingState, retryShippingState } from './operations/deliveryOperations'
import { keepDraft } from './operations/draftOperations'
import { fetchAutoPriceDropConfig, fetchPriceSuggestion, fetchSalesFees } from './operations/priceOperations'
import { fetchImeiCapture, fetchItemFields, fetchTavrineReskoSuggestions } from './operations/suggestionOperations'
import { selectForm } from './state/listingSelectors'
import { isStartedEmpty, type ListingState } from './state/listingState'
import { areMetadataSeedsReady, isAnyPhotoUploading } from './state/validators'

const Operation = api.ListingUserOperationType
const FEES_PAUSE_MS = 500
const TYPING_PAUSE_MS = 1000

/** Asks the backend for everything that follows from the form's values. */
export function ListingBindings() {
  useStart()
  useKeepAsDraft()
  useDelivery()
  useZipCodeOffer()
  useSuggestionSeeds()
  usePrices()
  useItemDetails()
  usePhotoSuggestion()
  return null
}

// Nothing is asked about a form that is still being filled.
const isFilled = (form: ListingState) => form.fillStatus === 'done' && !form.isFetchingSellItem

function after(pause: number, task: () => void) {
  const timer = setTimeout(task, pause)
  return () => clearTimeout(timer)
}

function useStart() {
  const dispatch = useAppDispatch()
  const store = useAppStore()
  const navigation = useAppNavigation()
  const { id, args } = useListingContext()
  const fill = useFillFromItem()
  const needsFill = useListingForm((form) => form.fillStatus === 'awaited')
  const hasFillFailed = useListingForm((form) => form.fillStatus === 'failed')
  const isSignedIn = useAppSelector(selectCurrentUserID) !== undefined

  useEffect(() => {
    if (needsFill) fill()
  }, [needsFill, fill])

  // Again after a failed fill, whose cause has most likely hit this request too.
  useEffect(() => {
    if (!hasFillFailed) dispatch(fetchAutoPriceDropConfig({ id }))
  }, [dispatch, id, hasFillFailed])

  useEffect(() => {
    if (args.mode === 'new' && isSignedIn) dispatch(getListingOpen())
  }, [dispatch, args.mode, isSignedIn])

  // Until a notice such as new terms is answered, the backend refuses everything.
  const isFocused = useIsFocused()
  const askAgain = useEffectEvent(() => {
    const form = selectForm(store.getState(), { id })
    if (form?.fillStatus === 'failed') fill()
    if (form?.deliveryFieldAvailability === 'error') dispatch(retryShippingState(id), doNothing)
    if (form?.hasSalesFeesError) dispatch(fetchSalesFees({ id }), doNothing)
  })
  useEffect(() => {
    if (isFocused) askAgain()
  }, [isFocused])

  // The banners follow what an authentication or its checkout has changed.
  useEffect(() => {
    if (args.mode !== 'edit') return
    let hasLeft = false
    const stopBlurs = navigation.addListener('blur', () => {
      hasLeft = true
    })
    const stopFocuses = navigation.addListener('focus', () => hasLeft && dispatch(getItem({ id: args.itemId })))
    return () => {
      stopBlurs()
      stopFocuses()
    }
  }, [dispatch, navigation, args])
}

function useKeepAsDraft() {
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  const isBusy = useListingForm(
    (form) => isAnyPhotoUploading(form.photos) || form.isProcessingList || form.isSavingListing,
  )

  useEffect(() => {
    const keep = () => void (AppState.currentState === 'background' && dispatch(keepDraft(id), doNothing))
    // In the background a photo may arrive, or a listing fail that was on its way.
    if (!isBusy) keep()
    const subscription = AppState.addEventListener('change', keep)
    return () => subscription.remove()
  }, [dispatch, id, isBusy])
}

function useDelivery() {
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  const isReady = useListingForm(isFilled)
  const isMissing = useListingForm((form) => !form.deliveryFieldState && form.deliveryFieldAvailability === 'available')
  const userId = useAppSelector(selectCurrentUserID)
  const lastUserId = useRef(userId)

  useEffect(() => {
    if (isReady && isMissing)
      dispatch(fetchShippingState({ id, operation: Operation.LISTING_USER_OPERATION_UPDATE_SUGGESTION_SEED }))
  }, [dispatch, id, isReady, isMissing])

  useEffect(() => {
    if (userId && userId !== lastUserId.current && isReady)
      dispatch(fetchShippingState({ id, operation: Operation.LISTING_USER_OPERATION_CHANGE_ADDRESS }))
    lastUserId.current = userId
  }, [dispatch, id, userId, isReady])
}

/** The label follows what the item is, until the seller chooses one. */
function useSuggestionSeeds() {
  const dispatch = useAppDispatch()
  const { id, isLiteListing } = useListingContext()
  const choices = useListingForm(({ sellItem: { categoryId, brandId } }) => [categoryId, brandId].join())
  const seeds = useListingForm((form) => {
    const { name, description } = form.sellItem
    // The regular form asks for its description when that is left, and its title comes whole.
    return isFilled(form) ? [choices, name, isLiteListing && description].join() : undefined
  })

  useChangeTrackingEffect(
    (changes) => {
      if (changes.seeds?.[0] === undefined || seeds === undefined) return
      const operation = Operation.LISTING_USER_OPERATION_UPDATE_SUGGESTION_SEED
      // A choice needs no pause, after which the question would switch "List item" off under the finger.
      return after(isLiteListing && !changes.choices ? TYPING_PAUSE_MS : 0, () =>
        dispatch(fetchShippingState({ id, operation }), doNothing),
      )
    },
    { choices, seeds },
  )
}

function usePrices() {
  const dispatch = useAppDispatch()
  const { id, isLiteListing } = useListingContext()
  const isReady = useListingForm(isFilled)
  const { price, categoryId, brandId, conditionId } = useListingForm((form) => form.sellItem)
  const needsFees = useListingForm((form) => isFilled(form) && !form.requestIds.salesFees)

  // At price 0 too: only this answer brings the allowed range.
  useChangeTrackingEffect(
    () => (needsFees ? after(FEES_PAUSE_MS, () => dispatch(fetchSalesFees({ id }))) : undefined),
    { needsFees, price, categoryId },
  )

  useChangeTrackingEffect(
    () => {
      if (isReady && !isLiteListing && categoryId > 0) dispatch(fetchPriceSuggestion(id), doNothing)
    },
    { isReady, categoryId, brandId, conditionId },
  )
}

function useItemDetails() {
  const dispatch = useAppDispatch()
  const { id, isLiteListing } = useListingContext()
  const isReady = useListingForm(isFilled)
  const item = useListingForm((form) => form.sellItem)
  const { name, categoryId, brandId, metadataValueId } = item
  const needsImeiCheck = useListingForm((form) => isFilled(form) && categoryId > 0 && !form.requestIds.imeiCapture)

  useEffect(() => {
    if (needsImeiCheck) dispatch(fetchImeiCapture(id))
  }, [dispatch, id, needsImeiCheck])

  useChangeTrackingEffect(
    () => {
      if (isReady && !isLiteListing && (metadataValueId || areMetadataSeedsReady(item))) dispatch(fetchItemFields(id))
    },
    { isReady, name, categoryId, brandId, metadataValueId },
  )
}

function usePhotoSuggestion() {
  const dispatch = useAppDispatch()
  const { id, args } = useListingContext()
  // Only until one was taken: a suggestion clears a condition and a price that nobody chose.
  const photoId = useListingForm(({ photos: [first], draftItemId, tavrineReskoSuggestions }) =>
    isStartedEmpty(args) && !draftItemId && !tavrineReskoSuggestions?.resko ? first?.id : undefined,
  )

  useEffect(() => {
    if (photoId) dispatch(fetchTavrineReskoSuggestions({ id }), doNothing)
  }, [dispatch, id, photoId])
}
