/*
 * Shows the followed hashtags as a paged list, with a button for more rows and a floating one for
 * the sort order. usePagedList decides when to load and calls one of two thunks; their answers
 * land in followingHashtagsSlice, from which both the list and the buttons are drawn. Choosing an
 * order in the sheet comes back through onSortSelected, which loads the first page again.
 */
import { useScrollToTop } from '@react-navigation/native'
import { useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppSelector } from '@/core/store/hooks'
import { FloatingArea, useFloatingButtonScroll } from '@/core/ui/floating/FloatingArea'
import { type PagedListRef, PagedListView } from '@/core/ui/list/PagedListView'
import { usePagedList } from '@/core/ui/list/usePagedList'
import {
  FloatingActionButton,
  Illustration,
  ListDivider,
  spacings,
  TextButton,
  ZERO_STATE_TOP_SIZE,
  ZeroState,
} from '@/design'
import hashtagsEmpty from '@/design/art/hashtags-empty.svg'
import type { api } from '@/schema/api'
import { toMS } from '@/util/toMS'
import { paginatedFollowingHashtags, refreshFollowingHashtags } from './followingHashtagsOperations'
import type { FollowingHashtag } from './followingHashtagsSlice'
import { HomeFollowingHashtagsListItem } from './HomeFollowingHashtagsListItem'

/**
 * Names identify rows here, as they do in the slice. Both functions stand outside the component,
 * so they stay the same from one render to the next.
 */
const keyOf = ({ name }: FollowingHashtag) => name
const renderRow = (row: FollowingHashtag) => <HomeFollowingHashtagsListItem key={row.name} followingHashtag={row} />

export function HomeFollowingHashtagsTab() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const listRef = useRef<PagedListRef<FollowingHashtag>>(null)
  const { bounceValue, scrollProps } = useFloatingButtonScroll()
  const { list, appliedSortKind, availableSortKinds, shouldRefreshOnFocus } = useAppSelector(
    (state) => state.followingHashtags,
  )
  // freshFor is ten minutes as a rule and 0 once a hashtag has been followed, since the list can't
  // know where the new one belongs. Requesting a first page resets that flag in the slice.
  const hashtags = usePagedList({
    select: (state) => state.followingHashtags.list,
    // Without a token this is a refresh, otherwise the next page. Both pass the applied order on,
    // so that later pages continue the same sequence.
    load: (pageToken) =>
      pageToken
        ? paginatedFollowingHashtags({ appliedSortKind, pageToken })
        : refreshFollowingHashtags({ appliedSortKind }),
    freshFor: shouldRefreshOnFocus ? 0 : toMS({ min: 10 }),
  })
  // Drives the footer button, through which the user asks for the next page; onEndReached is
  // passed as undefined.
  const hasMore = list.nextKey !== undefined && list.rows.length > 0
  // The applied order is unset until a first answer has arrived, and sorting an empty list has no
  // use.
  const showSortButton = !!appliedSortKind && availableSortKinds.length > 0 && list.rows.length > 0
  // Scrolls the list to its top when the tab that is already active is tapped.
  useScrollToTop(listRef)

  function onSortSelected(kind: api.FollowingHashtagsSortKind) {
    // Takes the chosen order from the argument, because appliedSortKind in the store changes only
    // when the answer arrives.
    hashtags.refreshWith(refreshFollowingHashtags({ appliedSortKind: kind }))
    // Doesn't wait for the answer. The ref is null while no list is mounted, and then nothing
    // scrolls.
    listRef.current?.scrollToOffset({ offset: 0 })
  }

  return (
    <View style={styles.fill}>
      <PagedListView
        ref={listRef}
        list={hashtags}
        keyOf={keyOf}
        renderRow={renderRow}
        ItemSeparatorComponent={ListDivider}
        ListFooterComponent={hasMore ? <LoadMore onPress={hashtags.loadMore} /> : undefined}
        empty={<EmptyHashtags />}
        contentContainerStyle={styles.content}
        onEndReached={undefined}
        {...scrollProps}
      />
      {showSortButton && (
        <FloatingArea bounceValue={bounceValue}>
          <FloatingActionButton
            title={t('common:sort')}
            iconKind="sort_16"
            backgroundColor="darkGray"
            onPress={() => navigation.navigate('HomeFollowingHashtagsSortBottomSheet', { onSortSelected })}
          />
        </FloatingArea>
      )}
    </View>
  )
}

function LoadMore({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation()
  return <TextButton kind="text" title={t('following-hashtags:load-more')} onPress={onPress} />
}

function EmptyHashtags() {
  const { t } = useTranslation()
  // The params and their callback are both optional; without either, the button does nothing.
  const params = useAppRouteParams('FollowingHashtags')
  return (
    <ZeroState
      top={<Illustration source={hashtagsEmpty} size={ZERO_STATE_TOP_SIZE} />}
      headline={t('following-hashtags:zero-state.headline')}
      body={t('following-hashtags:zero-state.body')}
      ctaButtonProps={{ title: t('following-hashtags:zero-state.cta'), onPress: () => params?.focusSearchBar?.() }}
      style={styles.empty}
    />
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  // Room for the sort button below the last row.
  content: { paddingBottom: spacings.xLarge },
  empty: { marginTop: spacings.xLarge },
})
