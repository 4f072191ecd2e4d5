import { useScrollToTop } from '@react-navigation/native'
import { useCallback, useRef } from 'react'
import { FlatList, type ScrollViewProps, StyleSheet, View } from 'react-native'
import { BrazeHeaderBanner } from '@/core/content-cards/BrazeHeaderBanner'
import { NextPageFooter } from '@/core/ui/list/NextPageFooter'
import { RefreshControl, useFullBleedGrids } from '@/design'
import type { api } from '@/schema/api'
import { HomeLayoutPlaceholder } from './HomeLayoutPlaceholder'
import { HomeRow } from './HomeRow'
import { useHomeComponentImpression } from './hooks/useHomeComponentImpression'
import { useHomePage } from './hooks/useHomePage'
import { type SectionRow, useSections } from './hooks/useSections'

type Props = { tab: api.HomeTab } & Pick<
  ScrollViewProps,
  | 'contentContainerStyle'
  | 'scrollEventThrottle'
  | 'onScroll'
  | 'onScrollBeginDrag'
  | 'onScrollEndDrag'
  | 'onMomentumScrollEnd'
>

const END_REACHED_SCREENS = 2

/** A page that the backend composes. The list is the kit's own, whose scroll position a nested grid can share. */
export function HomeLayout({ tab, contentContainerStyle, ...scrollProps }: Props) {
  const page = useHomePage(tab)
  const rows = useSections(tab)
  const impressions = useHomeComponentImpression(tab)
  const itemsPerRow = useFullBleedGrids().numItemsPerRow()
  const list = useRef<FlatList<SectionRow>>(null)
  useScrollToTop(list)
  const renderRow = useCallback(({ item }: { item: SectionRow }) => <HomeRow tab={tab} row={item} />, [tab])

  if (!page.hasPage) {
    return <View style={styles.page}>{page.errorScreenOverlay ?? <HomeLayoutPlaceholder tab={tab} />}</View>
  }

  return (
    <FlatList
      key={itemsPerRow}
      ref={list}
      data={rows}
      renderItem={renderRow}
      initialNumToRender={5}
      maxToRenderPerBatch={4}
      windowSize={7}
      contentContainerStyle={[styles.content, contentContainerStyle]}
      refreshControl={<RefreshControl refreshing={page.isRefreshing} onRefresh={page.refresh} />}
      ListHeaderComponent={<BrazeHeaderBanner surface={{ placement: 'home', tab }} />}
      ListFooterComponent={
        page.nextPageStatus === 'idle' ? undefined : (
          <NextPageFooter hasFailed={page.nextPageStatus === 'failed'} onRetry={page.loadMore} />
        )
      }
      onEndReachedThreshold={END_REACHED_SCREENS}
      onEndReached={page.nextPageStatus === 'idle' ? page.loadMore : undefined}
      {...impressions}
      {...scrollProps}
    />
  )
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { flexGrow: 1 },
})
