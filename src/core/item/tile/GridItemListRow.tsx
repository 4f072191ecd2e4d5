import { Fragment, memo, type ReactNode, useMemo } from 'react'
import { Platform, View, type ViewStyle } from 'react-native'
import { type FullBleedGrids, type Grids, spacings, testIDs, useGrids, useStyleSheetWithGrids } from '@/design'
import { splitArray } from '@/util/lists'
import { ItemTile, type ItemTileProps } from './ItemTile'

export const NUMBER_OF_DS_GRID_COLUMNS = 4
const GRID_ITEM_TOP_MARGIN = spacings.tiny
const GRID_ITEM_TOP_MARGIN_FULL_BLEED = 0

/** Draws a tile of the caller's own; it hands `tileProps` on to an `ItemTile`. */
export type RenderTile = (tileProps: ItemTileProps) => ReactNode

type Props = {
  itemIds: readonly string[]
  testID?: string
  renderTile?: RenderTile
  onPressItem?: (itemId: string) => void
}

export const GridItemListRow = memo(function GridItemListRow(props: Props) {
  return renderRow(props, useStyleSheetWithGrids(createStyles), false)
})

export const FullBleedGridItemListRow = memo(function FullBleedGridItemListRow(props: Props) {
  return renderRow(props, useStyleSheetWithGrids(createFullBleedStyles, true), true)
})

export function useTransformItemIdsForGridItemListRow(itemIds: readonly string[] | undefined) {
  const itemsPerRow = useGrids().numItemsPerRow(NUMBER_OF_DS_GRID_COLUMNS)
  return useMemo(() => splitArray(itemIds ?? [], itemsPerRow), [itemIds, itemsPerRow])
}

function renderRow(props: Props, styles: { row: ViewStyle; tile: ViewStyle }, canUseFullBleed: boolean) {
  const { itemIds, testID, renderTile, onPressItem } = props
  const ids = testIDs.components.GridItemListRow(testID)
  return (
    <View testID={ids.ID} style={styles.row}>
      {itemIds.map((itemId, column) => {
        const onPress = () => onPressItem?.(itemId)
        const tileProps = { itemId, canUseFullBleed, style: styles.tile, testID: ids.itemTile.ID, onPress }
        // A caller's tile may keep state, which must not pass to the next item when the list reuses this row.
        if (renderTile) return <Fragment key={itemId}>{renderTile(tileProps)}</Fragment>
        // Keyed by column, a reused row updates its tiles instead of mounting new ones.
        return <ItemTile key={column} {...tileProps} />
      })}
    </View>
  )
}

const rowStyle = ({ gutter, margin }: Grids | FullBleedGrids) =>
  ({ flexDirection: 'row', gap: gutter, paddingHorizontal: margin }) as const

const createStyles = (grids: Grids) => ({
  row: rowStyle(grids),
  tile: { marginTop: GRID_ITEM_TOP_MARGIN, width: grids.width(NUMBER_OF_DS_GRID_COLUMNS) },
})

// The hit slop of the last tile's corner button would give a browser's list room to slip sideways.
const clipsSides = Platform.OS === 'web' && { overflowX: 'clip' }

const createFullBleedStyles = (grids: FullBleedGrids) => ({
  row: { ...rowStyle(grids), ...clipsSides },
  tile: { marginTop: GRID_ITEM_TOP_MARGIN_FULL_BLEED, width: grids.width() },
})
