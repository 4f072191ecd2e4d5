import { useEffect } from 'react'
import type { TrackEvent } from '@/core/analytics/createTrackEvent'
import { useListingContext } from '@/core/listing/listingContext'
import { useAppDispatch, useAppSelector, useMemoizedAppSelector } from '@/core/store/hooks'
import type { AppState } from '@/core/store/types'
import { api } from '@/schema/api'
import { selectForm } from '../state/listingSelectors'
import { createForm, type ListingState } from '../state/listingState'

const emptyForm = createForm({ mode: 'new' }, false, '')

/** One value of the surrounding form. A form that is gone, as after a change of user, reads as an empty one. */
export function useListingForm<Value>(select: (form: ListingState) => Value) {
  const { id } = useListingContext()
  return useAppSelector((state) => select(selectForm(state, { id }) ?? emptyForm))
}

/** What one of the listing selectors makes of the surrounding form: `useListingSelector(makeSelectYouEarn)`. */
export function useListingSelector<Value>(makeSelector: () => (state: AppState, props: { id: string }) => Value) {
  const { id } = useListingContext()
  return useMemoizedAppSelector(makeSelector, (state, select) => select(state, { id }))
}

/** Nothing in a new listing. */
export function useEditedItemDetail() {
  const { args } = useListingContext()
  return useAppSelector((state) => (args.mode === 'edit' ? state.entity.itemDetails[args.itemId] : undefined))
}

/** The step of an authentication that keeps the edited item from being changed. */
export function useAuthenticationInProcess() {
  const { PENDING_REVIEW, WAIT_PAYMENT, NEED_MORE_INFO } = api.AuthenticItemStatus.Status
  const status = useEditedItemDetail()?.AuthenticItemStatus?.status
  if (status === PENDING_REVIEW) return 'pending-review'
  if (status === WAIT_PAYMENT) return 'wait-payment'
  return status === NEED_MORE_INFO ? 'need-more-info' : undefined
}

export const useIsAuthenticatedItem = () =>
  useEditedItemDetail()?.AuthenticItemStatus?.status === api.AuthenticItemStatus.Status.APPROVED

/** What the master data holds for one of the form's ids. */
export function useMasterEntry<Entry>(
  makeSelector: () => (state: AppState, props: { id: number }) => Entry,
  key: 'categoryId' | 'brandId' | 'conditionId' | 'sizeId' | 'colorId',
) {
  const id = useListingForm((form) => form.sellItem[key])
  return useMemoizedAppSelector(makeSelector, (state, select) => select(state, { id }))
}

/** Sends the event for the surrounding form once, when the component mounts. */
export function useListingViewEvent(event: TrackEvent<string>) {
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  useEffect(() => void dispatch(event.trackThunk(id)), [dispatch, event, id])
}
