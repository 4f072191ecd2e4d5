/*
 * Loads the details of the page's item and decides when to load them again. Loads start from a
 * change in the watched values, from a return to the page after its data has aged, or from a
 * caller using the returned `load`. Each of them passes through `load`, which stamps the time of a
 * success and reports the view if this visit has not been reported yet. The two refs carry that
 * knowledge from one load to the next without causing a render.
 */
import { useCallback, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import type { ErrorHandler } from '@/core/api/errorResult'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { type ItemDetailState, useItemDetailContext } from '@/core/item/ItemDetailContext'
import { item_view } from '@/core/item/itemEvents'
import { refreshItemDetails } from '@/core/item/itemOperations'
import {
  makeIsMeetupEligible,
  makeMeetupDistanceText,
  makeSelectItemStatus,
  useItemSelector,
} from '@/core/item/itemSelectors'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { type AppThunk, useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useLatestDispatch } from '@/core/store/useLatestDispatch'
import { FRESH_FOR_APP_MS, useReturns } from '@/core/ui/list/useReturns'
import { useDialog } from '@/design'
import { api } from '@/schema/api'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'
import { useChangeTrackingEffect } from '@/util/useChangeTrackingEffect'
import { useIsFirstFrame } from './useIsFirstFrame'

const trackView =
  ({ id, args: { itemId, source } }: ItemDetailState): AppThunk =>
  (dispatch, getState) => {
    // The state is read when the thunk is dispatched, which is after a load has succeeded, and not
    // when the page was rendered.
    const state = getState()
    dispatch(
      item_view.trackThunk({
        itemId,
        itemDetailStateId: id,
        additionalSources: source?.additionalSources,
        numberOfPreviousScreensToTrack: source?.numberOfPreviousScreensToTrack,
        isMeetupEligible: makeIsMeetupEligible()(state, { itemId }),
        distanceText: makeMeetupDistanceText()(state, { itemId }),
        totalCommentCount: state.entity.items[itemId]?.comments ?? 0,
      }),
    )
  }

/** Loads the page for each item, user and status, and reports one view for each item and user. */
export function useRefreshItemDetails() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const dispatchLatest = useLatestDispatch()
  const navigation = useAppNavigation()
  const { showDialog } = useDialog()
  const showToastOnError = useShowToastOnError()
  const { itemDetailState } = useItemDetailContext()
  const { itemId } = itemDetailState.args
  const params = useAppRouteParams('ItemDetail')
  const userId = useAppSelector(selectCurrentUserID)
  const status = useItemSelector(makeSelectItemStatus, itemId)
  const isFirstFrame = useIsFirstFrame()
  // Kept with the id and not as a flag, so that `hasAsked` turns false by itself as soon as the
  // page shows another item.
  const [askedItemId, setAskedItemId] = useState<string>()
  const isViewed = useRef(false)
  const lastLoad = useRef<number>(undefined)

  const leaveUnsupportedFurniture = () =>
    showDialog({
      title: t('common:local-furniture-unsupported-error.title'),
      bodyText: t('common:local-furniture-unsupported-error.message'),
      primaryButtonProps: { title: t('common:local-furniture-unsupported-error.button-ok') },
      onDismiss: () => navigation.pop(),
    })

  // The unsupported furniture error gets its dialog whether or not `onError` is given. Other
  // errors go to `onError` alone, so the loads started by the effect below, which pass none, show
  // nothing here.
  async function load(onError?: ErrorHandler) {
    setAskedItemId(itemId)
    const outcome = await dispatchLatest(refreshItemDetails(itemId), (errorResult) => {
      if (errorResult.apiError?.error?.code === api.Error.Code.LOCAL_FURNITURE_UNSUPPORTED) leaveUnsupportedFurniture()
      else onError?.(errorResult)
    })
    // A load that did not succeed leaves both refs as they were, so a later success still reports
    // the view.
    if (!refreshItemDetails.fulfilled.match(outcome)) return
    lastLoad.current = Date.now()
    if (isViewed.current) return
    isViewed.current = true
    dispatch(trackView(itemDetailState))
  }

  useChangeTrackingEffect(
    (changes) => {
      // `isFirstFrame` is itself a watched value, so its change to false runs this again and
      // starts the first load.
      if (isFirstFrame) return
      const isNewVisit = changes.isFirstFrame || changes.itemId || changes.userId
      // This has to come before `load`, which reads the mark. A change of status alone, say from
      // one known status to another, loads again but keeps the mark, so no second view is
      // reported.
      if (isNewVisit) isViewed.current = false
      // A notification about the item that is on the screen, such as its new price.
      const isOpenedAgain = changes.params?.[0]?.itemId === itemId
      // An item from a link gets its first status with the answer, which is no reason to ask again.
      if (isNewVisit || isOpenedAgain || changes.status?.[0] !== undefined) load()
    },
    { itemId, userId, status, isFirstFrame, params },
  )

  // Lets the callback below stay the same between renders and still call the `load` of the latest
  // one.
  const latestLoad = useAutoUpdatedRef(load)
  useReturns(
    useCallback(() => {
      // Before the first success there is no time to compare with, so the age comes out as no more
      // than zero and a return does not start a load.
      const age = Date.now() - (lastLoad.current ?? Date.now())
      if (age >= FRESH_FOR_APP_MS) latestLoad.current(showToastOnError())
    }, [latestLoad, showToastOnError]),
  )

  return { load, hasAsked: askedItemId === itemId }
}
