/*
 * Lays the app's own state of unseen content over the tabs from the backend and hands the result
 * to the tab bar. For a signed-in user it also asks the backend whether saved searches have unseen
 * items, which feeds one of the dots.
 */
import { useCallback, useMemo } from 'react'
import { getSavedSearchUnseen } from '@/core/api/endpoints/search'
import { useDynamicTabBarLabels } from '@/core/navigation/topTabLabels'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { api } from '@/schema/api'
import { useAppActiveEffect } from '@/util/useAppActiveEffect'

/**
 * One shared array, so the memo below is not computed anew on each render while there are no tabs.
 */
const NONE: api.TabContent[] = []

/** The backend's labels; three of the dots follow what the user has seen since. */
export function useTopTabLabels(tabs: api.TabContent[] = NONE) {
  const dispatch = useAppDispatch()
  const userId = useAppSelector((state) => state.auth.currentUserID)
  const hasUnseenSavedSearchItems = useAppSelector((state) => state.search.hasUnseenSavedSearchItems)
  const hasUnseenHashtagItems = useAppSelector((state) => state.followingHashtags.hasUnseenHashtagItems)
  const hasViewedMeetupTab = useAppSelector((state) => state.meetup.hasViewedMeetupTab)

  useAppActiveEffect(
    useCallback(() => {
      if (userId) dispatch(getSavedSearchUnseen())
    }, [dispatch, userId]),
  )

  const withLiveDots = useMemo(() => {
    const dots: Partial<Record<api.HomeTab, boolean>> = {
      [api.HomeTab.SAVED_SEARCH]: hasUnseenSavedSearchItems,
      [api.HomeTab.HASHTAGS]: hasUnseenHashtagItems,
      [api.HomeTab.MEETUP]: !hasViewedMeetupTab,
    }
    // With `??` a `false` from the app also wins: once the Meetup tab has been viewed, its dot is
    // off even if the backend sends `true`. Tabs without a value in `dots` keep the backend's.
    return tabs.map((entry) => ({ ...entry, showNotification: dots[entry.tab] ?? entry.showNotification }))
  }, [tabs, hasUnseenSavedSearchItems, hasUnseenHashtagItems, hasViewedMeetupTab])

  return useDynamicTabBarLabels(withLiveDots)
}
