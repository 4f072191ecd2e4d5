import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { createTopTabNavigator } from '@/core/navigation/createTopTabNavigator'
import { useTabBarNotificationLabel } from '@/core/navigation/topTabLabels'
import { makeSelectNotificationsNumUnread } from '@/core/store/badgeSelectors'
import { useAppSelector, useMemoizedAppSelector } from '@/core/store/hooks'
import { testIDs } from '@/design'
import { ConversationsScreen } from './ConversationsScreen'
import { MessagesScreen } from './MessagesScreen'
import { NotificationsScreen } from './notifications/NotificationsScreen'

const Tabs = createTopTabNavigator()
const ids = testIDs.inboxScreen

export function InboxScreen() {
  const { t } = useTranslation()
  const showsConversations = useExperiment('app-direct-messages-list') === BaseExperimentVariant.EXPERIMENT
  const notificationsLabel = useTabBarNotificationLabel({
    tabName: t('notifications:notifications'),
    showNotification: useMemoizedAppSelector(makeSelectNotificationsNumUnread) > 0,
  })
  const messagesLabel = useTabBarNotificationLabel({
    tabName: t('messages:messages'),
    showNotification: useAppSelector((state) => !!state[showsConversations ? 'conversations' : 'messages'].numUnread),
  })
  // A swipe on these lists belongs to their rows.
  const listOptions = { ...messagesLabel, swipeEnabled: false }

  return (
    <SafeAreaView edges={['top']} style={styles.screen}>
      <Tabs.Navigator>
        <Tabs.Screen
          name="Notifications"
          component={NotificationsScreen}
          options={{ ...notificationsLabel, tabBarButtonTestID: ids.notificationsTab.ID }}
        />
        {showsConversations ? (
          <Tabs.Screen
            name="Conversations"
            component={ConversationsScreen}
            options={{ ...listOptions, tabBarButtonTestID: ids.conversationsTab.ID }}
          />
        ) : (
          <Tabs.Screen
            name="Messages"
            component={MessagesScreen}
            options={{ ...listOptions, tabBarButtonTestID: ids.messagesTab.ID }}
          />
        )}
      </Tabs.Navigator>
    </SafeAreaView>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
})
