import { isFulfilled } from '@reduxjs/toolkit'
import { useTranslation } from 'react-i18next'
import { deleteSearchCondition, deleteSearchConditionPin, postSearchConditionPin } from '@/core/api/endpoints/search'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useSubmitSearchCriteria } from '@/core/search/hooks/useSubmitSearchCriteria'
import { addSavedSearch } from '@/core/search/operations/searchOperations'
import * as events from '@/core/search/searchEvents'
import { searchActions } from '@/core/search/state/searchSlice'
import { useAppDispatch } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { animateNextLayout } from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'

export type Origin = 'home' | 'favorites'

export function useSavedSearchActions(condition: api.SearchCondition, tapSource: Origin) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const submit = useSubmitSearchCriteria()
  const { showToast } = useToast()
  const showToastOnError = useShowToastOnError()
  const { run } = useBusyAction()
  const { id } = condition
  const isPinned = condition.pinnedTimestamp > 0

  function open() {
    dispatch(events.saved_search_view_results_tap.trackThunk({ tapSource }))
    dispatch(searchActions.moveSavedSearchOnPress({ id }))
    const criteria = new api.SearchCriteria({ ...condition.criteria, sort: api.SearchCriteria.Sort.NEWEST })
    submit({ params: { criteria, searchConditionId: id, searchType: api.TrackRequest.SearchType.SEARCH_SAVE } })
  }

  function sendPin(conditionId: number) {
    const request = new api.PostSearchConditionPinRequest({ conditionId })
    return dispatch(postSearchConditionPin({ request }), showToastOnError())
  }

  async function pin() {
    dispatch(events.saved_search_pin_tap.trackThunk({ tapSource }))
    if (isFulfilled(await sendPin(id))) showToast(t('saved-searches:pin-success'))
  }

  async function unpin() {
    dispatch(events.saved_search_unpin_tap.trackThunk({ tapSource }))
    const request = new api.DeleteSearchConditionPinRequest({ conditionIds: [id] })
    const outcome = await dispatch(deleteSearchConditionPin({ request }), showToastOnError())
    if (isFulfilled(outcome)) showToast(t('saved-searches:unpin-success'))
  }

  async function undoRemoval() {
    animateNextLayout()
    const criteria = new api.SearchCriteria({ ...condition.criteria })
    const outcome = await dispatch(addSavedSearch({ criteria, undoingRemoval: true }), showToastOnError())
    // A search that comes back under its old id has kept its pin, and pinning it again would move it to the top.
    if (isPinned && addSavedSearch.fulfilled.match(outcome) && outcome.payload.id !== id) sendPin(outcome.payload.id)
  }

  async function remove() {
    dispatch(events.saved_search_remove_tap.trackThunk({ tapSource }))
    if (!isFulfilled(await dispatch(deleteSearchCondition({ id }), showToastOnError()))) return
    const cta = { label: t('common:undo'), onPress: undoRemoval }
    showToast(t('saved-searches:remove-success'), 'dark', { data: { close: true, cta } })
  }

  const send = (change: () => Promise<void>) => () => {
    animateNextLayout()
    run(change)
  }

  return {
    isPinned,
    open,
    remove: send(remove),
    togglePin: send(isPinned ? unpin : pin),
    trackMenu: () => dispatch(events.saved_search_three_dot_tap.trackThunk({ tapSource })),
  }
}
