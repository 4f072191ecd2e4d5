import { useScrollToTop } from '@react-navigation/native'
import { useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { FlatList, StyleSheet, View } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { saved_search_sort_tap } from '@/core/search/searchEvents'
import type { SavedSearchEntry } from '@/core/search/state/searchState'
import { useAppDispatch } from '@/core/store/hooks'
import { Boundary } from '@/core/ui/Boundary'
import { FloatingArea, useFloatingButtonScroll } from '@/core/ui/floating/FloatingArea'
import { useScreenErrorHandling } from '@/core/ui/useScreenErrorHandling'
import { FloatingActionButton, ListDivider, LoadingStateOverlay, RefreshControl, spacings } from '@/design'
import type { api } from '@/schema/api'
import { EmptySavedSearches } from './EmptySavedSearches'
import { SavedSearchItem } from './SavedSearchItem'
import { sortOptions } from './sortOptions'
import type { Origin } from './useSavedSearchActions'
import { useSavedSearches } from './useSavedSearches'

const keyOf = ({ value, state }: SavedSearchEntry) => String(value.id || state.requestId)

/** The top tab "SavedSearches" of Home and of Likes. */
export function SavedSearchesTab({ origin = 'favorites' }: { origin?: Origin }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const list = useRef<FlatList<SavedSearchEntry>>(null)
  const { bounceValue, scrollProps } = useFloatingButtonScroll()
  const { entries, isFetching, appliedSort, showSortButton, errorMessage, fetchSearchConditions } = useSavedSearches()
  const isEmpty = entries.length === 0
  const { errorScreenOverlay } = useScreenErrorHandling({
    errorMessage,
    isLoading: isFetching,
    isEmpty,
    onRefresh: () => fetchSearchConditions(),
  })
  useScrollToTop(list)

  function onSortSelected(sort: api.SavedSearchesSort) {
    const name = sortOptions().find(({ value }) => value === sort)?.label ?? ''
    dispatch(saved_search_sort_tap.trackThunk({ tapSource: origin, name }))
    fetchSearchConditions(sort)
    list.current?.scrollToOffset({ offset: 0 })
  }

  if (errorScreenOverlay) return errorScreenOverlay
  if (isEmpty && isFetching) return <LoadingStateOverlay />
  return (
    <View style={styles.fill}>
      <FlatList
        ref={list}
        data={entries}
        keyExtractor={keyOf}
        renderItem={({ item }) => (
          <Boundary>
            <SavedSearchItem condition={item.value} origin={origin} isBeingSaved={item.state.kind === 'adding'} />
          </Boundary>
        )}
        ItemSeparatorComponent={ListDivider}
        ListEmptyComponent={EmptySavedSearches}
        refreshControl={
          <RefreshControl
            buttonPlace="middle"
            refreshing={isFetching}
            onRefresh={() => fetchSearchConditions(appliedSort)}
          />
        }
        contentContainerStyle={styles.content}
        {...scrollProps}
      />
      {showSortButton && !isEmpty && (
        <FloatingArea bounceValue={bounceValue}>
          <FloatingActionButton
            title={t('common:sort')}
            iconKind="sort_16"
            backgroundColor="darkGray"
            onPress={() => navigation.navigate('SavedSearchesSortBottomSheet', { onSortSelected })}
          />
        </FloatingArea>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { flexGrow: 1, paddingBottom: spacings.large },
})
