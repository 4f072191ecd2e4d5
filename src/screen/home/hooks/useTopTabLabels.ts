import { useMemo } from 'react'
import { useDynamicTabBarLabels } from '@/core/navigation/topTabLabels'
import { useAppSelector } from '@/core/store/hooks'
import { api } from '@/schema/api'

/** The backend's labels; two of the dots follow what the user has seen since. */
export function useTopTabLabels(tabs: api.TabContent[]) {
  const hasUnseenSavedSearchItems = useAppSelector((state) => state.search.hasUnseenSavedSearchItems)
  const hasViewedMeetupTab = useAppSelector((state) => state.meetup.hasViewedMeetupTab)

  const withLiveDots = useMemo(() => {
    const dots: Partial<Record<api.HomeTab, boolean>> = {
      [api.HomeTab.SAVED_SEARCH]: hasUnseenSavedSearchItems,
      [api.HomeTab.MEETUP]: !hasViewedMeetupTab,
    }
    return tabs.map((entry) => ({ ...entry, showNotification: dots[entry.tab] ?? entry.showNotification }))
  }, [tabs, hasUnseenSavedSearchItems, hasViewedMeetupTab])

  return useDynamicTabBarLabels(withLiveDots)
}
