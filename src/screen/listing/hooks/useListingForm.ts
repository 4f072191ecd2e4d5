import { useListingContext } from '@/core/listing/listingContext'
import { useAppSelector, useMemoizedAppSelector } from '@/core/store/hooks'
import type { AppState } from '@/core/store/types'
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
