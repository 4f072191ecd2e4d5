import { StackActions } from '@react-navigation/native'
import { useMemo, useState } from 'react'
import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import { EditProfileContext } from '@/core/navigation/editProfileContext'
import { navigationContainerRef } from '@/core/navigation/navigationContainerRef'
import type { RouteName, TabName } from '@/core/navigation/routes'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRoute } from '@/core/navigation/useAppRoute'
import { toScreens, useCommonScreens } from '@/core/navigation/useCommonScreens'
import { screensIn } from './screens'
import { useTabBarRoom } from './tabBarRoom'

const Stack = createStackNavigator()

function TabStack({ tab, first }: { tab: TabName; first: RouteName }) {
  return (
    <Stack.Navigator initialRouteName={first} screenOptions={useTabBarRoom()}>
      {toScreens(Stack.Screen, screensIn(tab))}
      {useCommonScreens(Stack.Screen)}
    </Stack.Navigator>
  )
}

export const HomeStackNavigator = () => <TabStack tab="HomeTab" first="Home" />
export const LikesStackNavigator = () => <TabStack tab="LikesTab" first="Likes" />
export const SellStackNavigator = () => <TabStack tab="SellTab" first="Sell" />
export const InboxStackNavigator = () => <TabStack tab="InboxTab" first="Inbox" />

export function ProfileStackNavigator() {
  const navigation = useAppNavigation()
  const { key } = useAppRoute()
  const [pendingProfileImageUri, setPendingProfileImageUri] = useState('')

  const editProfile = useMemo(() => {
    function complete() {
      const target = navigation.getState().routes.find((route) => route.key === key)?.state?.key
      if (target) navigationContainerRef.dispatch({ ...StackActions.pop(), target })
    }
    return { pendingProfileImageUri, setPendingProfileImageUri, complete }
  }, [pendingProfileImageUri, navigation, key])

  return (
    <EditProfileContext value={editProfile}>
      <TabStack tab="ProfileTab" first="Profile" />
    </EditProfileContext>
  )
}
