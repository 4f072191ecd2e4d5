/*
 * Shows the user's own listings in a carousel that ends with a cell for starting a new one. The
 * server content gives item ids, while the like and view counts come from the items in the store.
 * The extra cell travels in the same data array as a marker string, which the key and render
 * functions tell apart from a listing.
 */
import { useMemo } from 'react'
import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { ItemTile } from '@/core/item/tile/ItemTile'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { Carousel } from '@/core/ui/Carousel'
import { colors, Icon, type IconKind, PlatformPressable, spacings, spokenPicture, Text, useGrids } from '@/design'
import type { api } from '@/schema/api'
import { SELLING_TAB_LISTINGS } from '@/screen/transactions/routes'
import { useHomeComponentTracking } from '../hooks/useHomeComponentTracking'
import { HomeContentWrapper } from './HomeContentWrapper'
import { SeeAllButton } from './SeeAllButton'

/**
 * Sets the carousel's columns and the width of both kinds of cell, so the three stay in step.
 */
const COLUMNS_PER_CELL = 5
/**
 * The literal type lets TypeScript narrow a cell to a listing once it is known not to be this
 * marker.
 */
const SELL_CELL = 'sell' as const

export function HomeYourListings({ content }: { content: api.HomeYourListingsContent }) {
  const navigation = useAppNavigation()
  const { trackHomeComponentMoreTap } = useHomeComponentTracking()
  const width = useGrids().width(COLUMNS_PER_CELL)
  // The marker comes last, so a user without listings sees just the sell cell. The memo keeps the
  // array the same until the content changes.
  const cells = useMemo(() => [...content.homeYourListings, SELL_CELL], [content])

  function seeAll() {
    navigation.navigate('Selling', { screen: SELLING_TAB_LISTINGS })
    trackHomeComponentMoreTap()
  }

  return (
    <HomeContentWrapper title={content.title} option={<SeeAllButton onPress={seeAll} />}>
      <Carousel
        columns={COLUMNS_PER_CELL}
        data={cells}
        keyExtractor={(cell) => (cell === SELL_CELL ? cell : cell.itemId)}
        renderItem={({ item: cell }) =>
          cell === SELL_CELL ? (
            <SellNowButton style={{ width, minHeight: width }} />
          ) : (
            <YourListing yourListing={cell} />
          )
        }
      />
    </HomeContentWrapper>
  )
}

function YourListing({ yourListing: { itemId } }: { yourListing: api.HomeYourListing }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { trackHomeComponentItemTap } = useHomeComponentTracking()
  const width = useGrids().width(COLUMNS_PER_CELL)
  // An item not yet in the store falls back to an empty object and shows 0 for both counts. The
  // defaults cover undefined fields, so a count that is missing from a loaded item also shows 0.
  const { likes = 0, pageViews = 0 } = useAppSelector((state) => state.entity.items[itemId]) ?? {}

  // Uses push, not navigate, so the detail screen is added as a new entry on the stack.
  function open() {
    trackHomeComponentItemTap(itemId)
    const source = { additionalSources: ['YourListing'], numberOfPreviousScreensToTrack: 1 }
    navigation.push('ItemDetail', { itemId, source })
  }

  // The translated labels receive the count as well, which lets the translation choose between
  // singular and plural.
  const counts = (
    <View style={styles.counts}>
      <Count iconKind="like_16" count={likes} label={t('accessibility:like-count', { count: likes })} />
      <Count iconKind="view_16" count={pageViews} label={t('accessibility:view-count', { count: pageViews })} />
    </View>
  )
  return <ItemTile itemId={itemId} CTA={counts} style={{ width }} onPress={open} />
}

/**
 * The bare number says nothing without its icon, so the pair carries one spoken label, such as the
 * one for likes.
 */
function Count({ iconKind, count, label }: { iconKind: IconKind; count: number; label: string }) {
  return (
    <View {...spokenPicture(label)} style={styles.count}>
      <Icon kind={iconKind} color={colors.mediumGray} />
      <Text typography="p4" color="mediumGray">
        {count}
      </Text>
    </View>
  )
}

/**
 * The size comes from the caller: a minHeight equal to the width makes the cell at least square,
 * and it can still grow with larger text. The passed style comes last and so overrides the cell's
 * own.
 */
function SellNowButton({ style }: { style: StyleProp<ViewStyle> }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  return (
    <PlatformPressable
      style={[styles.sellCell, style]}
      onPress={() => navigation.navigate('ListingStack', { mode: 'new' })}
    >
      <View style={styles.circle}>
        <Icon kind="plus_24" color={colors.primary} />
      </View>
      <Text typography="h6" color="primary">
        {t('item-detail:sell-now')}
      </Text>
    </PlatformPressable>
  )
}

/**
 * The padding around the plus icon and the large corner radius turn a plain view into the white
 * disc behind it.
 */
const styles = StyleSheet.create({
  counts: { flexDirection: 'row', gap: spacings.xxSmall },
  count: { flexDirection: 'row', alignItems: 'center', gap: spacings.micro },
  sellCell: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacings.tiny,
    marginVertical: spacings.tiny,
    borderRadius: 2,
    backgroundColor: colors.primaryHighlight,
  },
  circle: { padding: spacings.xxSmall, borderRadius: spacings.standard, backgroundColor: colors.white },
})
