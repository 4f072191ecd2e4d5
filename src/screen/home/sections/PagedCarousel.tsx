import { type ReactNode, useRef } from 'react'
import {
  FlatList,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Platform,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native'
import { PaginationDots, spacings, useHorizontalPadding } from '@/design'
import { indexAsKey } from '@/util/lists'
import { isOnPageEdge, pageAt } from './carouselPage'

type Props<Page> = {
  pages: readonly Page[]
  currentPage: number
  hasDots?: boolean
  keyExtractor?: (page: Page, index: number) => string
  renderPage: (page: Page) => ReactNode
  onPageChange: (page: number) => void
}

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>

/** Cards as wide as the window, one at a time. */
export function PagedCarousel<Page>(props: Props<Page>) {
  const { pages, currentPage, hasDots = true, keyExtractor = indexAsKey, renderPage, onPageChange } = props
  const { width } = useWindowDimensions()
  const padding = useHorizontalPadding()
  const list = useRef<FlatList<Page>>(null)

  const positionOf = ({ nativeEvent }: ScrollEvent) => nativeEvent.contentOffset.x / width
  const rest = (event: ScrollEvent) => onPageChange(pageAt(positionOf(event), pages.length))

  // The browser doesn't say when a scroll ends, but it ends on a page's edge.
  function restOnEdge(event: ScrollEvent) {
    if (isOnPageEdge(positionOf(event))) rest(event)
  }

  function turnPage(change: (page: number) => number) {
    const page = change(currentPage)
    list.current?.scrollToOffset({ offset: page * width, animated: false })
    onPageChange(page)
  }

  return (
    <View>
      <FlatList
        ref={list}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        data={pages}
        keyExtractor={keyExtractor}
        renderItem={({ item }) => <View style={[styles.page, padding, { width }]}>{renderPage(item)}</View>}
        onMomentumScrollEnd={rest}
        onScroll={Platform.OS === 'web' ? restOnEdge : undefined}
      />
      {hasDots && (
        <PaginationDots
          type="gray"
          numPages={pages.length}
          currentPage={currentPage}
          style={styles.dots}
          setCurrentPage={turnPage}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  // The list would cut off the card's shadow.
  page: { flexGrow: 1, paddingVertical: spacings.xxSmall },
  dots: { alignSelf: 'center' },
})
