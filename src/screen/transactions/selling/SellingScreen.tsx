/*
 * Shows the three selling tabs in a top tab navigator and wraps them in the context that holds
 * edit mode. Each tab's focus listener records which tab is shown and tracks its view event. That
 * tab and the presence of listings decide whether the edit button is mounted, and `EndEditing` is
 * rendered whenever it is not. A loading overlay covers the tabs while the store says that
 * listings are being updated.
 */
import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import type { TrackEvent } from '@/core/analytics/createTrackEvent'
import { createTopTabNavigator } from '@/core/navigation/createTopTabNavigator'
import { useTabBarNotificationLabel } from '@/core/navigation/topTabLabels'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { BulkActionContextProvider, useBulkActionContext } from '@/core/ui/bulk/BulkActionContextProvider'
import { LoadingStateOverlay } from '@/design'
import { api } from '@/schema/api'
import { selectHasActiveTodos, selectTab } from '../myTransactionsSlice'
import { SELLING_TAB_IN_PROGRESS, SELLING_TAB_LISTINGS, type SellingTabName } from '../routes'
import {
  selling_list_completed_view,
  selling_list_in_progress_view,
  selling_list_listings_view,
} from '../transactionEvents'
import { SellingLayout } from './SellingLayout'

const { Kind } = api.ProfileSellingTab

const Tabs = createTopTabNavigator()

/**
 * Defined once at module level, because a `component` that is a new function on each render would
 * be mounted afresh and lose its state.
 */
const Listings = () => <SellingLayout tab={Kind.Kind_LISTINGS} />
const InProgress = () => <SellingLayout tab={Kind.Kind_IN_PROGRESS} />
const Completed = () => <SellingLayout tab={Kind.Kind_COMPLETED} />

export function SellingScreen() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const askedTab = useAppRouteParams('Selling')?.screen
  const profileTab = useAppSelector((state) => state.myProfile.initialSellingTab)
  // A tab asked for by the route wins over the one from the profile. Kept in state, so a later
  // change of either does not move the choice.
  const [firstTab] = useState<SellingTabName>(askedTab ?? profileTab)
  const [shownTab, setShownTab] = useState(firstTab)
  const hasListings = useAppSelector((state) => !!selectTab(state, 'selling', Kind.Kind_LISTINGS)?.list.rows.length)
  const isUpdating = useAppSelector((state) => state.myTransactions.isUpdatingListings)
  const showNotification = useAppSelector((state) => selectHasActiveTodos(state, 'selling'))
  const inProgressLabel = useTabBarNotificationLabel({ tabName: t('screens:SellingInProgress'), showNotification })
  // Leaving the listings tab, or losing its last row, turns this false.
  const canEdit = shownTab === SELLING_TAB_LISTINGS && hasListings

  const listenersOf = (name: SellingTabName, view: TrackEvent) => ({
    // Runs on each return to the tab too, so one stay on the screen can track the same view
    // several times.
    focus() {
      setShownTab(name)
      dispatch(view.trackThunk())
    },
  })

  return (
    <BulkActionContextProvider mountEditButton={canEdit}>
      <Tabs.Navigator initialRouteName={firstTab}>
        <Tabs.Screen
          name={SELLING_TAB_LISTINGS}
          component={Listings}
          listeners={listenersOf(SELLING_TAB_LISTINGS, selling_list_listings_view)}
        />
        <Tabs.Screen
          name={SELLING_TAB_IN_PROGRESS}
          component={InProgress}
          options={inProgressLabel}
          listeners={listenersOf(SELLING_TAB_IN_PROGRESS, selling_list_in_progress_view)}
        />
        <Tabs.Screen
          name="SellingCompleted"
          component={Completed}
          listeners={listenersOf('SellingCompleted', selling_list_completed_view)}
        />
      </Tabs.Navigator>
      {!canEdit && <EndEditing />}
      {isUpdating && <LoadingStateOverlay />}
    </BulkActionContextProvider>
  )
}

/** Edit mode must not outlast the header's button that ends it. */
function EndEditing() {
  // A component of its own because the context can be read just below the provider, which
  // `SellingScreen` itself renders.
  const { setIsEditing } = useBulkActionContext()
  // Acts on mount, so it relies on being taken away while editing is possible and mounted anew
  // afterwards.
  useEffect(() => setIsEditing(false), [setIsEditing])
  return null
}
