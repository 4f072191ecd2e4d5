import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { useNumberFormat } from '@/core/format/numberHooks'
import { createTopTabNavigator } from '@/core/navigation/createTopTabNavigator'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppSelector } from '@/core/store/hooks'
import { usePagedList } from '@/core/ui/list/usePagedList'
import type { api } from '@/schema/api'
import { FollowListTab } from './FollowListTab'
import { loadFollowList } from './followListOperations'
import type { FollowSide } from './routes'

const Tab = createTopTabNavigator()

const labelled = (title: string) => ({ title, tabBarAccessibilityLabel: title })

export function PublicProfileFollowScreen() {
  const { t } = useTranslation()
  const numbers = useNumberFormat()
  const { userId, focusTab } = useAppRouteParams('PublicProfileFollow')
  // Loaded here and not in the tabs: both labels show their total from the start.
  const followers = useFollowList('followers', userId)
  const followings = useFollowList('followings', userId)
  const labelValues = ({ total }: { total: number }) => ({ count: total, total: numbers.format(total) })

  return (
    <Tab.Navigator initialRouteName={focusTab === 'followings' ? 'PublicProfileFollowings' : 'PublicProfileFollowers'}>
      <Tab.Screen
        name="PublicProfileFollowers"
        options={labelled(t('public-profile:follows.tab-follower', labelValues(followers)))}
      >
        {() => <FollowListTab side="followers" userId={userId} {...followers} />}
      </Tab.Screen>
      <Tab.Screen
        name="PublicProfileFollowings"
        options={labelled(t('public-profile:follows.tab-following', labelValues(followings)))}
      >
        {() => <FollowListTab side="followings" userId={userId} {...followings} />}
      </Tab.Screen>
    </Tab.Navigator>
  )
}

function useFollowList(side: FollowSide, userId: string) {
  const navigation = useAppNavigation()
  const {
    total,
    sortOrder,
    availableSortOrders = [],
    myFollowersChanged,
  } = useAppSelector((state) => state.follow[side][userId]) ?? {}
  const totalOfProfile = useAppSelector(
    (state) => state.entity.userProfiles[userId]?.[side === 'followers' ? 'followerCount' : 'followingCount'],
  )
  const list = usePagedList({
    select: (state) => state.follow[side][userId],
    load: (pageToken) => loadFollowList(side, userId, { sortOrder, pageToken }),
    subject: userId,
    freshFor: Number.POSITIVE_INFINITY,
    isEnabled: !myFollowersChanged,
  })

  const { reload } = list
  useEffect(() => {
    if (myFollowersChanged) reload()
  }, [myFollowersChanged, reload])

  function sortBy(kind: api.FollowListSortOrder.Kind) {
    if (kind !== sortOrder) list.refreshWith(loadFollowList(side, userId, { sortOrder: kind }))
  }

  const openSort = () =>
    navigation.navigate('FollowSortBottomSheet', {
      sortOrderOptions: availableSortOrders,
      selectedSortOrder: sortOrder,
      onSelected: sortBy,
    })

  return {
    list,
    sortOrder,
    total: total ?? totalOfProfile ?? 0,
    onSortClicked: availableSortOrders.length > 0 ? openSort : undefined,
  }
}
