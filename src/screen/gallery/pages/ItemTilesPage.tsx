/*
 * Shows sample item tiles in grid rows, edge to edge with a corner button, with content below
 * them, and as a bare photo. On mount the page dispatches addSampleItems, and the tiles are then
 * named by id alone. Presses in the grids end in one toast handler that tells which item was hit.
 * MyLikes fetches its own ids for the signed-in user and draws them through the same Rows helper
 * as the samples.
 */
import { useEffect, useState } from 'react'
import { StyleSheet } from 'react-native'
import { getMyLikes } from '@/core/api/endpoints/likes'
import {
  FullBleedGridItemListRow,
  GridItemListRow,
  useTransformItemIdsForGridItemListRow,
} from '@/core/item/tile/GridItemListRow'
import { ItemImageWithDecoration } from '@/core/item/tile/ItemImageWithDecoration'
import { ItemTile, type ItemTileProps } from '@/core/item/tile/ItemTile'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { colors, IconButton, Text } from '@/design'
import { api } from '@/schema/api'
import { Specimen } from '../Specimen'
import { addSampleItems, SAMPLE_BUNDLE_ID, sampleItemId } from './sampleItems'

/**
 * The map call also hands sampleItemId the index and the array, so an optional second parameter
 * added there would quietly receive the position.
 */
const ROW_IDS = [0, 1, 2].map(sampleItemId)
/**
 * Index 1 is also in ROW_IDS, so one item appears in both grids. The indexes used on this page
 * stay below the 12 given to addSampleItems.
 */
const FULL_BLEED_IDS = [7, 1, 10].map(sampleItemId)

export function ItemTilesPage() {
  const dispatch = useAppDispatch()
  const { showToast } = useToast()
  const showPress = (itemId: string) => showToast(`Pressed ${itemId}`)
  // The void makes the arrow return undefined; React would take any other returned value for a
  // cleanup function.
  useEffect(() => void dispatch(addSampleItems(12)), [dispatch])

  const heart = (
    <IconButton
      type={{ name: 'withBackground', style: 'filledGray', size: 'small' }}
      iconKind="like_filled_16"
      iconColor={colors.primary}
      accessibilityLabel="Unlike item"
      onPress={() => showToast('Pressed the heart')}
    />
  )
  // The button comes after the spread, so it wins over a cornerButton that the row might pass.
  const renderWithHeart = (tileProps: ItemTileProps) => <ItemTile {...tileProps} cornerButton={heart} />

  return (
    <>
      <Specimen title="In rows; hold one for its quick actions" layout="bleed">
        <Rows itemIds={ROW_IDS} onPressItem={showPress} />
      </Specimen>
      <MyLikes onPressItem={showPress} />
      <Specimen title="Edge to edge, with a corner button" layout="bleed">
        <FullBleedGridItemListRow itemIds={FULL_BLEED_IDS} renderTile={renderWithHeart} onPressItem={showPress} />
      </Specimen>
      <Specimen title="With something below, and busy" layout="row" style={styles.top}>
        <ItemTile itemId={sampleItemId(8)} style={styles.tile} CTA={<Text typography="p4">24 likes</Text>} />
        <ItemTile itemId={sampleItemId(3)} style={styles.tile} showLoadingOverlay />
      </Specimen>
      <Specimen title="The photo alone: plain, bundles, large badge" layout="row" style={styles.top}>
        <ItemImageWithDecoration itemId={sampleItemId(0)} style={styles.photo} />
        <ItemImageWithDecoration
          itemId={sampleItemId(4)}
          bundleOfferExtendedBackgroundStyle="small"
          style={styles.photo}
        />
        <ItemImageWithDecoration itemId={SAMPLE_BUNDLE_ID} style={styles.photo} />
        <ItemImageWithDecoration
          itemId={sampleItemId(1)}
          circleDecorationVisible
          decorationSize="large"
          style={styles.large}
        />
      </Specimen>
    </>
  )
}

type RowsProps = { itemIds: string[]; testID?: string; onPressItem: (itemId: string) => void }

/**
 * Splits the flat id list into rows and hands the remaining props to each of them, so a testID
 * repeats on every row. A row's key is its first id, which therefore must not start two rows.
 */
function Rows({ itemIds, ...rowProps }: RowsProps) {
  const rows = useTransformItemIdsForGridItemListRow(itemIds)
  return rows.map((row) => <GridItemListRow key={row[0]} itemIds={row} {...rowProps} />)
}

/** Items that the backend knows, so that liking them works. */
function MyLikes({ onPressItem }: Pick<RowsProps, 'onPressItem'>) {
  const dispatch = useAppDispatch()
  const userId = useAppSelector((state) => state.auth.currentUserID)
  const [itemIds, setItemIds] = useState<string[]>([])

  // Runs again when the user id changes, and asks for nothing while nobody is signed in.
  useEffect(() => {
    if (!userId) return
    dispatch(getMyLikes({ data: new api.MyLikesRequest() })).then((action) => {
      // The promise of a dispatched thunk resolves on failure too, so the match is what tells
      // success apart. After a rejected request the ids stay as they were.
      if (getMyLikes.fulfilled.match(action)) setItemIds(action.payload.itemIds.slice(0, 3))
    })
  }, [dispatch, userId])

  // Covers waiting, failure and a user without likes alike: the title goes away together with the
  // rows.
  if (itemIds.length === 0) return null
  return (
    <Specimen title="Your latest likes" layout="bleed">
      <Rows itemIds={itemIds} testID="likes" onPressItem={onPressItem} />
    </Specimen>
  )
}

const styles = StyleSheet.create({
  top: { alignItems: 'flex-start' },
  tile: { width: 144 },
  photo: { width: 64 },
  large: { width: 114 },
})
