import { useFocusEffect, useScrollToTop } from '@react-navigation/native'
import { useCallback, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { ItemGrid, type ItemGridRef } from '@/core/item/grid/ItemGrid'
import type { RenderTile } from '@/core/item/tile/GridItemListRow'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { FloatingArea, useFloatingButtonScroll } from '@/core/ui/floating/FloatingArea'
import { useHasRowJustLeft } from '@/core/ui/list/useHasRowJustLeft'
import { colors, FloatingActionButton, spacings } from '@/design'
import { ListEmptyComponent } from './ListEmptyComponent'
import { home_my_likes_filter_tap, my_likes_view } from './likesEvents'
import { MyLikeItemTile } from './MyLikeItemTile'
import { useLikedItems } from './useLikedItems'

export function MyLikesTab({ origin }: { origin?: 'home' }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const likes = useLikedItems()
  const { bounceValue, scrollProps } = useFloatingButtonScroll()
  const grid = useRef<ItemGridRef>(null)
  const hasTileJustLeft = useHasRowJustLeft(likes.list.rows.length)
  const isHomeTab = origin === 'home'

  useScrollToTop(grid)
  useFocusEffect(useCallback(() => void dispatch(my_likes_view.trackThunk()), [dispatch]))

  const renderTile = useCallback<RenderTile>(
    (tileProps) => (
      <MyLikeItemTile
        {...tileProps}
        itemIds={likes.list.rows}
        isHomeTab={isHomeTab}
        hasTileJustLeft={hasTileJustLeft}
      />
    ),
    [likes.list.rows, isHomeTab, hasTileJustLeft],
  )

  function openFilter() {
    if (isHomeTab) dispatch(home_my_likes_filter_tap.trackThunk())
    navigation.navigate('MyLikesFilterBottomSheet', { instanceId: likes.instanceId })
  }

  return (
    <View style={styles.tab}>
      <ItemGrid
        ref={grid}
        testID="myLikes"
        list={likes.list}
        empty={<ListEmptyComponent isFiltered={likes.isFiltered} />}
        renderTile={renderTile}
        contentContainerStyle={styles.content}
        {...scrollProps}
      />
      {(likes.list.rows.length > 0 || likes.isFiltered) && (
        <FloatingArea bounceValue={bounceValue}>
          <FloatingActionButton title={t('common:filter')} iconKind="filter_16" onPress={openFilter} />
        </FloatingArea>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  tab: { flex: 1, backgroundColor: colors.white },
  // The last row's hearts can be scrolled clear of the floating button.
  content: { paddingBottom: spacings.xLarge },
})
