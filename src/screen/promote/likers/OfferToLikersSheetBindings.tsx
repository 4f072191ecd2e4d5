/*
 * Drives the loading state of the offer to likers without rendering anything. Each hook starts a
 * request or watches the store, and progress is kept there as a set of completed tasks: some are
 * checked here, others by the slice when their request is fulfilled. Likers have to be loaded and
 * counted before the seller's intention is validated, and once all five tasks are complete the
 * state becomes LOADED. Failures and state changes pass through handleError and moveTo, which
 * share one flag.
 */
import { isRejected } from '@reduxjs/toolkit'
import { useCallback, useEffect, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { getItem, getLikeDetails } from '@/core/api/endpoints/item'
import { validateItemOfferabilityToLikers, validateOfferToLikersPrice } from '@/core/api/endpoints/offer'
import { doNothing } from '@/core/api/errorHandlers'
import { errorResultOf, toFriendlyErrorMessage } from '@/core/api/errorResult'
import { hasLocalDelivery, hasStandardShipping } from '@/core/item/itemDelivery'
import { makeSelectItemLikers, selectItem, selectItemDetail, useItemSelector } from '@/core/item/itemSelectors'
import { useAppDispatch } from '@/core/store/hooks'
import type { AppState } from '@/core/store/types'
import { useEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { api } from '@/schema/api'
import {
  checkOfferToLikersTask,
  makeSelectPromoteItemToLikersTasks,
  makeSelectPromoteItemToLikersTasksCompleted,
  setOfferToLikersState,
} from '../promoteItemSlice'
import { usePromotionSheets } from '../usePromotionSheets'

type Item = { itemId: string }
/**
 * What each step receives: the item and the two callbacks that share the failure flag.
 */
type Step = Item & ReturnType<typeof useHandleError>

/**
 * Loads and checks what an offer to the likers needs. The steps' order matters: with every task remembered from an
 * earlier visit, the last one makes the option usable at once while the others run again.
 */
export function OfferToLikersSheetBindings({ itemId }: Item) {
  const step = { itemId, ...useHandleError({ itemId }) }
  useLoadItem(step)
  useLoadLikers(step)
  useLoadOfferPriceLimits(step)
  useValidateLikers(step)
  useValidateIntention(step)
  useComplete(step)
  return null
}

/** The first failure stands until the promote sheet is opened again. */
function useHandleError({ itemId }: Item) {
  const dispatch = useAppDispatch()
  const sheets = usePromotionSheets(itemId)
  // A ref rather than state: requests that finish later see the new value at once, without waiting
  // for a render, and it lasts as long as the component is mounted.
  const hasFailed = useRef(false)

  // Memoised because the loading effects depend on it: a new identity would run them, and their
  // requests, again.
  const handleError = useCallback(
    async (operation: Promise<unknown>, { closesSheets = true } = {}) => {
      const outcome = await operation
      // A dispatched thunk resolves even when it fails, so the outcome is inspected instead of
      // caught. An aborted request is no failure.
      if (!isRejected(outcome) || outcome.meta.aborted || hasFailed.current) return
      hasFailed.current = true
      // After an app-wide refusal, what lies on top is its notice.
      if (closesSheets && errorResultOf(outcome)) sheets.returnToFirst()
      // Dispatched directly, since moveTo would drop it now that the flag is set.
      dispatch(setOfferToLikersState({ itemId, state: 'ERROR', error: toFriendlyErrorMessage(outcome.payload) }))
    },
    [dispatch, itemId, sheets],
  )

  const moveTo = useCallback(
    (state: 'LOADING' | 'LOADED' | 'ERROR', error?: string) => {
      // Keeps a step that completes late from replacing the error with LOADING or LOADED.
      if (!hasFailed.current) dispatch(setOfferToLikersState({ itemId, state, error }))
    },
    [dispatch, itemId],
  )

  return { handleError, moveTo }
}

/**
 * One kind of delivery is enough. This also tells a complete item detail from one that lacks
 * shipping data.
 */
const isItemShippingInfoAvailable = (detail?: api.ItemDetail) => hasStandardShipping(detail) || hasLocalDelivery(detail)

const makeSelectItemAndItemDetailsAreLoaded = () => (state: AppState, item: Item) =>
  !!selectItem(state, item) && isItemShippingInfoAvailable(selectItemDetail(state, item))

function useLoadItem({ itemId, handleError }: Step) {
  const isLoaded = useItemSelector(makeSelectItemAndItemDetailsAreLoaded, itemId)
  useEffectWithAutoCleanup(
    ({ dispatchWAC }) => {
      const check = () => void dispatchWAC(checkOfferToLikersTask({ itemId, task: 'LOAD_ITEM' }))
      // Nothing is fetched for an item already in the store. When isLoaded turns true after a
      // fetch, the effect runs again and checks the task twice, which changes nothing.
      if (isLoaded) return check()
      const loading = dispatchWAC(getItem({ id: itemId }))
      handleError(loading)
      // Whatever the answer brings: an item without shipping data would otherwise be waited for without end.
      loading.then((outcome) => getItem.fulfilled.match(outcome) && check())
    },
    [itemId, isLoaded, handleError],
  )
}

function useLoadLikers({ itemId, handleError }: Step) {
  useEffectWithAutoCleanup(
    ({ dispatchWAC }) => void handleError(dispatchWAC(getLikeDetails({ itemId }))),
    [itemId, handleError],
  )
}

function useLoadOfferPriceLimits({ itemId, handleError }: Step) {
  useEffectWithAutoCleanup(
    ({ dispatchWAC }) => {
      // The slice reads the item's id back from this request object to store the limits under the
      // right entry.
      const request = new api.ValidateOfferToLikerPriceRequest({ itemId })
      handleError(dispatchWAC(validateOfferToLikersPrice({ request })))
    },
    [itemId, handleError],
  )
}

function useValidateLikers({ itemId, moveTo }: Step) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const areLoaded = useItemSelector(makeSelectPromoteItemToLikersTasks, itemId)?.LOAD_LIKERS
  const count = useItemSelector(makeSelectItemLikers, itemId)?.length
  useEffect(() => {
    // The task may be marked while the likers themselves are not in the store; undefined therefore
    // means wait. A count of 3 completes the task, and 0 ends in ERROR with a message.
    if (!areLoaded || count === undefined) return
    if (count > 0) dispatch(checkOfferToLikersTask({ itemId, task: 'VALIDATE_LIKERS' }))
    else moveTo('ERROR', t('offer:to-likers-sheet.unavailable-alert-message'))
  }, [areLoaded, count, itemId, dispatch, moveTo, t])
}

function useValidateIntention({ itemId, handleError, moveTo }: Step) {
  const hasLikers = useItemSelector(makeSelectPromoteItemToLikersTasks, itemId)?.VALIDATE_LIKERS
  useEffectWithAutoCleanup(
    ({ dispatchWAC }) => {
      // Waits until there is at least one liker; checking VALIDATE_LIKERS runs the effect again.
      if (!hasLikers) return
      moveTo('LOADING')
      // A refusal here ends up in the promotion's error and leaves the open sheets alone, unlike
      // the other requests.
      handleError(dispatchWAC(validateItemOfferabilityToLikers({ itemId }), doNothing), { closesSheets: false })
    },
    [hasLikers, itemId, handleError, moveTo],
  )
}

function useComplete({ itemId, moveTo }: Step) {
  const isComplete = useItemSelector(makeSelectPromoteItemToLikersTasksCompleted, itemId)
  useEffect(() => {
    // Runs on mount too if the tasks are remembered, directly after the LOADING of the step before
    // it, because effects run in the order of their hooks.
    if (isComplete) moveTo('LOADED')
  }, [isComplete, moveTo])
}
