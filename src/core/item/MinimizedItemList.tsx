/*
 * Lays out items as small photo tiles that wrap into rows on the design grid. A press goes to the
 * caller's handler or, without one, to the item page. The list hands its tiles just the ids, and a
 * tile finds its own name in the store.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { createStyleSheetWithGridsFactory, PlatformPressable, spacings, useStyleSheetWithGrids } from '@/design'
import { ItemImageWithDecoration } from './tile/ItemImageWithDecoration'

/** Five tiles share the twelve columns of a phone. */
export const MINIMIZED_ITEM_LIST_NUMBER_OF_DS_GRID_COLUMNS = 2.4

interface Props {
  /**
   * The ids are also the React keys, so none may occur twice.
   */
  itemIds: readonly string[]
  /**
   * When false, onItemPress is ignored too.
   */
  itemsArePressable?: boolean
  /** Without it a press opens the item. */
  onItemPress?: (itemId: string) => void
}

export function MinimizedItemList({ itemIds, itemsArePressable = true, onItemPress }: Props) {
  const navigation = useAppNavigation()
  const styles = useStyleSheetWithGrids(createStyles)
  const open = onItemPress ?? ((itemId: string) => navigation.navigate('ItemDetail', { itemId }))

  return (
    <View style={styles.rows}>
      {itemIds.map((itemId) => (
        <Tile key={itemId} itemId={itemId} style={styles.tile} onPress={itemsArePressable ? open : undefined} />
      ))}
    </View>
  )
}

function Tile({
  itemId,
  style,
  onPress,
}: {
  itemId: string
  style: StyleProp<ViewStyle>
  onPress?: (itemId: string) => void
}) {
  // Selects the name alone, so that other changes to the item don't redraw the tile.
  const name = useAppSelector((state) => state.entity.items[itemId]?.name)
  const photo = <ItemImageWithDecoration itemId={itemId} accessibilityLabel={name} />

  // The plain View takes the same style, so the layout doesn't depend on whether tiles can be
  // pressed.
  if (!onPress) return <View style={style}>{photo}</View>
  return (
    <PlatformPressable useForeground accessibilityLabel={name} style={style} onPress={() => onPress(itemId)}>
      {photo}
    </PlatformPressable>
  )
}

/**
 * Tiles carry half a gutter on either side, and the rows' margin is smaller by that half, so the
 * outer tiles line up with the grid's margin. With a margin of 16 and a gutter of 8, that is 12 +
 * 4 = 16.
 */
const createStyles = createStyleSheetWithGridsFactory((grids) => ({
  rows: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    marginHorizontal: grids.margin - grids.gutter / 2,
    marginTop: spacings.xxSmall,
  },
  tile: {
    width: grids.width(MINIMIZED_ITEM_LIST_NUMBER_OF_DS_GRID_COLUMNS),
    marginHorizontal: grids.gutter / 2,
    marginBottom: spacings.xxSmall,
  },
}))
