/*
 * Shows the buying side as two top tabs, each a `BuyingLayout` with a fixed tab kind. Every focus
 * of a tab dispatches its view event, so coming back to it counts again. The in-progress label is
 * told by `selectHasActiveTodos` whether to show its notification.
 */
import { useTranslation } from 'react-i18next'
import { createTopTabNavigator } from '@/core/navigation/createTopTabNavigator'
import { useTabBarNotificationLabel } from '@/core/navigation/topTabLabels'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { api } from '@/schema/api'
import { selectHasActiveTodos } from '../myTransactionsSlice'
import { buying_list_completed_view, buying_list_in_progress_view } from '../transactionEvents'
import { BuyingLayout } from './BuyingLayout'

const Tabs = createTopTabNavigator()

/**
 * Defined outside the screen on purpose: a component created during render would be a new type
 * each time, and React would remount the tab and lose its state.
 */
const InProgress = () => <BuyingLayout tab={api.ProfileBuyingTab.Kind.Kind_IN_PROGRESS} />
const Completed = () => <BuyingLayout tab={api.ProfileBuyingTab.Kind.Kind_COMPLETED} />

export function BuyingScreen() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const showNotification = useAppSelector((state) => selectHasActiveTodos(state, 'buying'))
  const inProgressLabel = useTabBarNotificationLabel({ tabName: t('buying:in-progress'), showNotification })

  return (
    <Tabs.Navigator>
      <Tabs.Screen
        name="BuyingInProgress"
        component={InProgress}
        options={inProgressLabel}
        listeners={{ focus: () => dispatch(buying_list_in_progress_view.trackThunk()) }}
      />
      <Tabs.Screen
        name="BuyingCompleted"
        component={Completed}
        listeners={{ focus: () => dispatch(buying_list_completed_view.trackThunk()) }}
      />
    </Tabs.Navigator>
  )
}
