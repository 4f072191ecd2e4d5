/*
 * Connects a component to the signed-in user's entry in the follow slice. Loads are only
 * dispatched here; their rows come back through the selector.
 */
import { useIsFocused } from '@react-navigation/native'
import { useCallback, useEffect } from 'react'
import { getUserFollowings } from '@/core/api/endpoints/user'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { canLoadNextPage, emptyPagedList } from '@/core/store/pagedList'
import { api } from '@/schema/api'
import type { FollowList } from './followSlice'

/**
 * Shared constants, because a selector that built a new object at each call would cause needless
 * renders.
 */
const NOT_LOADED: FollowList = emptyPagedList()
const NOBODY: FollowList = { ...NOT_LOADED, status: 'loaded' }

/** Whom the signed-in user follows; loaded anew on mount, and on a return after they have followed somebody. */
export function useMyFollowings() {
  const dispatch = useAppDispatch()
  const isFocused = useIsFocused()
  const userId = useAppSelector(selectCurrentUserID)
  const list = useAppSelector(({ follow }) =>
    userId === undefined ? NOBODY : (follow.followings[userId] ?? NOT_LOADED),
  )

  const load = useCallback(
    (pageToken?: string) => {
      // Signed out, nothing is requested, and NOBODY reads as an empty list that has loaded.
      if (userId !== undefined)
        dispatch(getUserFollowings({ userId, request: new api.GetFollowingsRequest({ pageToken }) }))
    },
    [dispatch, userId],
  )
  // load changes with the user id, so another user signing in starts a load too.
  useEffect(() => load(), [load])

  // A request for the first page clears the mark, which turns this false again, so one follow
  // leads to one reload.
  const isOutdated = isFocused && list.myFollowersChanged
  useEffect(() => {
    if (isOutdated) load()
  }, [isOutdated, load])

  return { list, reload: () => load(), loadNextPage: () => canLoadNextPage(list) && load(list.nextKey) }
}
