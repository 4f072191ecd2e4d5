import { memo } from 'react'
import { createTopTabNavigator } from '@/core/navigation/createTopTabNavigator'
import { useAppDispatch } from '@/core/store/hooks'
import { api } from '@/schema/api'
import { HomeLayoutPlaceholder } from './HomeLayoutPlaceholder'
import { home_header_tab_tap } from './homeEvents'
import { useTopTabLabels } from './hooks/useTopTabLabels'
import { useTopTabs } from './hooks/useTopTabs'
import { useUpdateTab } from './hooks/useUpdateTab'
import { type HomeTabScreens, shownTabs } from './shownTabs'

const TopTabs = createTopTabNavigator({ scrollEnabled: true })

type Props = { screens: HomeTabScreens; focusSearchBar: () => void }

export const HomeTopTabLayout = memo(function HomeTopTabLayout({ screens, focusSearchBar }: Props) {
  const dispatch = useAppDispatch()
  const { tabs, userId } = useTopTabs()
  const labels = useTopTabLabels(tabs)

  if (!tabs) return <HomeLayoutPlaceholder tab={api.HomeTab.FOR_YOU} />

  const shown = shownTabs(tabs, screens)
  return (
    <TopTabs.Navigator
      key={userId}
      initialRouteName={shown.find(({ name }) => name === 'ForYou')?.name}
      screenOptions={{ lazy: true }}
    >
      {shown.map(({ tab, name, position }) => (
        <TopTabs.Screen
          key={name}
          name={name}
          options={position === undefined ? undefined : labels[position]}
          initialParams={{ focusSearchBar }}
          listeners={{ tabPress: () => dispatch(home_header_tab_tap.trackThunk({ tab })) }}
        >
          {() => <TabScreen tab={tab} screens={screens} />}
        </TopTabs.Screen>
      ))}
    </TopTabs.Navigator>
  )
})

const TabScreen = memo(function TabScreen({ tab, screens }: { tab: api.HomeTab; screens: HomeTabScreens }) {
  useUpdateTab(tab)
  const Screen = screens[tab]
  return Screen && <Screen />
})
