import { type ComponentType, memo, useCallback, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { createTopTabNavigator } from '@/core/navigation/createTopTabNavigator'
import { useTabBarNotificationLabel } from '@/core/navigation/topTabLabels'
import { SearchBarHeader } from '@/core/search/bar/SearchBarHeader'
import { SearchSuggestContainer } from '@/core/search/bar/SearchSuggestContainer'
import { SearchSuggestContext, useSearchSuggestState } from '@/core/search/bar/searchSuggestContext'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import type { SearchBarHandle } from '@/design'
import { my_like_tab_tap } from './likesEvents'
import { MyLikesTab } from './MyLikesTab'

const Tabs = createTopTabNavigator()

type Props = { savedSearchesTab: ComponentType }

export function LikesScreen({ savedSearchesTab }: Props) {
  const suggest = useSearchSuggestState()
  const { keyword, isActive } = suggest
  const bar = useRef<SearchBarHandle>(null)
  const focusSearchBar = useCallback(() => bar.current?.focus(), [])

  return (
    <SafeAreaView edges={['top']} style={styles.screen}>
      <SearchBarHeader
        barRef={bar}
        keyword={keyword}
        isActive={isActive}
        onKeywordChange={suggest.setKeyword}
        onIsActiveChange={suggest.setIsActive}
      />
      <SearchSuggestContext value={suggest}>
        <SearchSuggestContainer keyword={keyword} isActive={isActive}>
          <TopTabs savedSearchesTab={savedSearchesTab} focusSearchBar={focusSearchBar} />
        </SearchSuggestContainer>
      </SearchSuggestContext>
    </SafeAreaView>
  )
}

const TopTabs = memo(function TopTabs({ savedSearchesTab, focusSearchBar }: Props & { focusSearchBar: () => void }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const savedSearchesLabel = useTabBarNotificationLabel({
    tabName: t('likes:saved-searches'),
    showNotification: useAppSelector((state) => state.search.hasUnseenSavedSearchItems),
  })

  return (
    <Tabs.Navigator>
      <Tabs.Screen
        name="MyLikes"
        component={MyLikesTab}
        initialParams={{ focusSearchBar }}
        listeners={{ tabPress: () => dispatch(my_like_tab_tap.trackThunk()) }}
      />
      <Tabs.Screen
        name="SavedSearches"
        component={savedSearchesTab}
        initialParams={{ focusSearchBar }}
        options={savedSearchesLabel}
      />
    </Tabs.Navigator>
  )
})

const styles = StyleSheet.create({
  screen: { flex: 1 },
})
