/*
 * Draws the top items of a hashtag as a carousel with two cells to a column, or a notice if there
 * are none. The item ids come from the hashtag's loaded content and are grouped by
 * `topItemColumns`; each cell then looks up its own item in the entity store. The marker
 * `VIEW_ALL` travels among the ids and becomes the cell that leads to the items tab.
 */
import { TabActions } from '@react-navigation/native'
import { useMemo } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { Carousel } from '@/core/ui/Carousel'
import {
  colors,
  createStyleSheetWithGridsFactory,
  Icon,
  Illustration,
  Image,
  maxFontSizeMultipliers,
  PlatformPressable,
  spacings,
  Text,
  TextButton,
  useStyleSheetWithGrids,
  withOpacity,
  ZERO_STATE_TOP_SIZE,
} from '@/design'
import hashtagsEmpty from '@/design/art/hashtags-empty.svg'
import { useCommunityHashtagContext } from '../communityContext'
import { selectHashtag } from '../hashtagSlice'
import { COMMUNITY_HASHTAG_TAB_ITEMS } from '../routes'
import { topItemColumns, VIEW_ALL } from './topItemColumns'

/**
 * Used both for the carousel and for the cell width in `gridStyles`; the two have to agree for
 * columns to line up with the grid.
 */
const CELL_COLUMNS = 4

export function CommunityHashtagItemsList() {
  const { hashtag } = useCommunityHashtagContext()
  // Undefined as long as the content hasn't arrived, which leads to the empty notice just as an
  // empty list does.
  const itemIds = useAppSelector(
    (state) => selectHashtag(state, hashtag)?.content.data?.commentsTabContent?.topMatchContents?.itemIds,
  )
  // Three ids a, b, c become [a, b] and [c, VIEW_ALL]. Of 20 ids the first 17 are kept, which
  // makes 18 cells with the marker and so 9 columns. The fallback array is created inside the
  // memo, so it can't change the dependency on each render.
  const columns = useMemo(() => topItemColumns(itemIds ?? []), [itemIds])
  if (columns.length === 0) return <EmptyItems />

  return (
    <Carousel
      data={columns}
      columns={CELL_COLUMNS}
      ItemSeparatorComponent={undefined}
      renderItem={({ item, index }) => <CommunityHashtagRow items={item} index={index} />}
    />
  )
}

/**
 * The carousel's separator is switched off, so the space between columns is the start margin that
 * each column but the first brings along.
 */
function CommunityHashtagRow({ items, index }: { items: string[]; index: number }) {
  return (
    <View style={[styles.column, index > 0 && styles.laterColumn]}>
      {items.map((id) =>
        id === VIEW_ALL ? <CommunityHashtagSeeAllItem key={id} /> : <CommunityHashtagItem key={id} itemId={id} />,
      )}
    </View>
  )
}

/**
 * Text over a photo stays on one line and its scaling is capped, because the cell has a fixed size
 * that doesn't grow with the font.
 */
const onPhoto = { color: 'white', numberOfLines: 1, maxFontSizeMultiplier: maxFontSizeMultipliers.standard } as const

/**
 * Selects just its own item, so a change to one item needn't render the other cells. A press uses
 * `push`, which opens a new detail screen even if one is already in the stack.
 */
function CommunityHashtagItem({ itemId }: { itemId: string }) {
  const navigation = useAppNavigation()
  const formatCurrency = useFormatCurrency()
  const { cell } = useStyleSheetWithGrids(gridStyles)
  const item = useAppSelector((state) => state.entity.items[itemId])
  // An id without a loaded item draws nothing. The check stands after the hooks, which must run on
  // each render.
  if (!item) return null
  const price = formatCurrency(item.price)

  return (
    <PlatformPressable
      useForeground
      accessibilityLabel={`${item.name}, ${price}`}
      style={cell}
      onPress={() => navigation.push('ItemDetail', { itemId })}
    >
      <Image source={{ uri: item.photoUrl }} urlTemplate="thumbnail" style={StyleSheet.absoluteFill} />
      {item.comments > 0 && (
        <View style={[styles.bar, styles.top]}>
          <Icon kind="comment_16" color={colors.white} />
          <Text typography="h5" {...onPhoto}>
            {item.comments}
          </Text>
        </View>
      )}
      <View style={[styles.bar, styles.bottom]}>
        <Text typography="h6" {...onPhoto}>
          {price}
        </Text>
      </View>
    </PlatformPressable>
  )
}

/**
 * `jumpTo` is handled by the surrounding tab navigator, so this switches tabs and puts no new
 * screen on the stack.
 */
function CommunityHashtagSeeAllItem() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { cell } = useStyleSheetWithGrids(gridStyles)
  return (
    <View style={[cell, styles.center]}>
      <TextButton
        kind="text"
        size="small"
        omitPadding
        title={t('community-hashtag:view-all')}
        iconKind="right_16"
        iconPosition="end"
        onPress={() => navigation.dispatch(TabActions.jumpTo(COMMUNITY_HASHTAG_TAB_ITEMS))}
      />
    </View>
  )
}

function EmptyItems() {
  const { t } = useTranslation()
  return (
    <View style={[styles.center, styles.column]}>
      <Illustration source={hashtagsEmpty} size={ZERO_STATE_TOP_SIZE} />
      <Text typography="h4" style={styles.emptyText}>
        {t('community-hashtag:empty-state-items.headline')}
      </Text>
      <Text typography="p2" color="mediumGray" style={styles.emptyText}>
        {t('community-hashtag:empty-state-items.body')}
      </Text>
    </View>
  )
}

/**
 * The aspect ratio makes the cell a square of the grid's width, and `overflow` clips the photo and
 * the bars to its rounded corners.
 */
const gridStyles = createStyleSheetWithGridsFactory((grids) => ({
  cell: { width: grids.width(CELL_COLUMNS), aspectRatio: 1, borderRadius: 2, overflow: 'hidden' },
}))

/**
 * `start` and `end` rather than left and right let the bars and the column margin follow the
 * layout direction.
 */
const styles = StyleSheet.create({
  column: { gap: spacings.micro },
  laterColumn: { marginStart: spacings.micro },
  center: { alignItems: 'center', justifyContent: 'center' },
  bar: {
    position: 'absolute',
    start: 0,
    end: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacings.micro,
    paddingHorizontal: spacings.tiny,
    backgroundColor: withOpacity(colors.darkGray, 0.7),
  },
  top: { top: 0 },
  bottom: { bottom: 0 },
  emptyText: { width: '75%', textAlign: 'center' },
})
