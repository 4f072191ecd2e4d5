import { FlashList, type FlashListRef } from '@shopify/flash-list'
import { useMemo, useRef } from 'react'
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Platform,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native'
import { clamp, type SharedValue } from 'react-native-reanimated'
import { Boundary } from '@/core/ui/Boundary'
import { ListCell } from '@/core/ui/list/ListCell'
import { NextPageFooter } from '@/core/ui/list/NextPageFooter'
import { PlatformKeyboardAvoidingView, RefreshControl, testIDs, useFullBleedGrids, useTopBarHeight } from '@/design'
import { ItemDetailBottomBar } from './bars/ItemDetailBottomBar'
import { useIsPriceRowVisible } from './hooks/useIsPriceRowVisible'
import type { ItemPage } from './hooks/useItemPage'
import { useScrollToSection } from './hooks/useScrollToSection'
import { type ItemDetailRow, makeItems } from './makeItems'
import { ItemDetailTopBar } from './photos/ItemDetailTopBar'
import { useItemDetailImageSize } from './photos/useItemDetailImageSize'
import type { PhotoGallery } from './photos/usePhotoGallery'

type Props = { page: ItemPage; gallery: PhotoGallery; headerFade: SharedValue<number> }

/** The header turns solid while the last points of the photo pass under it. */
const FADE_DISTANCE = 48
const KEEP_OFFSET = { disabled: true }
const NEXT_PAGE_ROW: ItemDetailRow = { key: 'next', kind: 'NextPage', component: <NextPagePlace /> }

export function ItemDetailList({ page, gallery, headerFade }: Props) {
  const { itemId, data, hasNextPageFailed } = page
  const itemsPerRow = useFullBleedGrids().numItemsPerRow()
  const sections = useMemo(() => makeItems(data, itemsPerRow), [data, itemsPerRow])
  const isLoadingMore = !!data?.next && !hasNextPageFailed
  const rows = useMemo(() => (isLoadingMore ? [...sections, NEXT_PAGE_ROW] : sections), [sections, isLoadingMore])
  const topBarHeight = useTopBarHeight()
  const solidFrom = useItemDetailImageSize().height - topBarHeight
  const list = useRef<FlashListRef<ItemDetailRow>>(null)
  const { isPriceRowVisible, followOffset } = useIsPriceRowVisible(list, rows)
  useScrollToSection(list, rows)

  function followScroll({ nativeEvent: { contentOffset } }: NativeSyntheticEvent<NativeScrollEvent>) {
    headerFade.set(clamp(1 + (contentOffset.y - solidFrom) / FADE_DISTANCE, 0, 1))
    followOffset(contentOffset.y)
  }

  return (
    <>
      {/* Android ignores `automaticallyAdjustKeyboardInsets`, and its window no longer shrinks for the keyboard. */}
      <PlatformKeyboardAvoidingView enabled={Platform.OS === 'android'} style={styles.fill}>
        <FlashList
          CellRendererComponent={ListCell}
          ref={list}
          data={rows}
          renderItem={renderRow}
          keyExtractor={keyOf}
          getItemType={typeOf}
          testID={testIDs.itemDetailScreen.list.ID}
          contentInsetAdjustmentBehavior="never"
          automaticallyAdjustKeyboardInsets
          keyboardShouldPersistTaps="handled"
          maintainVisibleContentPosition={KEEP_OFFSET}
          ListHeaderComponent={<ItemDetailTopBar gallery={gallery} />}
          ListFooterComponent={hasNextPageFailed ? <NextPageFooter hasFailed onRetry={page.loadNextPage} /> : undefined}
          refreshControl={
            <RefreshControl refreshing={page.isPulled} progressViewOffset={topBarHeight} onRefresh={page.refresh} />
          }
          scrollEventThrottle={16}
          onEndReachedThreshold={1.25}
          onEndReached={hasNextPageFailed ? undefined : page.loadNextPage}
          onScroll={followScroll}
        />
      </PlatformKeyboardAvoidingView>
      <ItemDetailBottomBar itemId={itemId} isPriceCTAVisible={isPriceRowVisible} />
    </>
  )
}

/** A window's height of what is to come, so that the last section so far can be scrolled to the top. */
function NextPagePlace() {
  const { height } = useWindowDimensions()
  return (
    <View style={{ height }}>
      <NextPageFooter hasFailed={false} />
    </View>
  )
}

const renderRow = ({ item: row }: { item: ItemDetailRow }) => <Boundary resetKey={row}>{row.component}</Boundary>

const keyOf = (row: ItemDetailRow) => row.key

const typeOf = (row: ItemDetailRow) => row.kind

const styles = StyleSheet.create({
  fill: { flex: 1 },
})
