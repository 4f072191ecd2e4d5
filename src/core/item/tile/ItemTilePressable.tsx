/*
 * Draws an item from the store as a pressable photo with its price, either in a row below or, in
 * full-bleed grids, over the photo. An item that the store lacks draws nothing. The caller's press
 * handlers pass straight to the pressable, which lets `HoldableTile` or a grid decide what a touch
 * does. A full-bleed tile with a corner button gets a wrapper around the pressable, and the
 * caller's style moves to that wrapper.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useAppSelector } from '@/core/store/hooks'
import {
  AttributedString,
  colors,
  maxFontSizeMultipliers,
  PlatformPressable,
  type PlatformPressableProps,
  spacings,
  Text,
  testIDs,
  withOpacity,
} from '@/design'
import { ItemImageWithDecoration } from './ItemImageWithDecoration'

/**
 * `onPress` is declared anew without the press event, so a caller such as the popover can run it
 * with no touch at hand.
 */
export type ItemTileProps = Omit<PlatformPressableProps, 'children' | 'style' | 'onPress'> & {
  itemId: string
  /** The look of edge-to-edge grids: the price lies over the photo. */
  canUseFullBleed?: boolean
  showLoadingOverlay?: boolean
  /** At the end of the price row, which a full-bleed tile doesn't have. */
  iconButtons?: ReactNode
  /** Over the bottom end corner of a full-bleed tile. */
  cornerButton?: ReactNode
  /**
   * Makes the tile taller than `useItemTileHeight` says.
   */
  CTA?: ReactNode
  /**
   * Applied to the outermost view, whichever that is, so that margins and widths count once.
   */
  style?: StyleProp<ViewStyle>
  onPress?: () => void
}

export function ItemTilePressable({
  itemId,
  canUseFullBleed = false,
  showLoadingOverlay,
  iconButtons,
  cornerButton,
  CTA,
  style,
  testID,
  ...pressableProps
}: ItemTileProps) {
  const item = useAppSelector((state) => state.entity.items[itemId])
  const formatCurrency = useFormatCurrency()
  if (!item) return null

  const price = formatCurrency(item.price)
  const ids = testIDs.components.ItemTile(testID)
  // A corner button without `canUseFullBleed` is ignored, as `iconButtons` is with it.
  const hasCorner = canUseFullBleed && Boolean(cornerButton)

  // `pressableProps` are spread last, so a prop from the caller replaces one set here. `style` and
  // `testID` are taken out beforehand and can't do that.
  const tile = (
    <PlatformPressable
      useForeground
      testID={ids.ID}
      style={[canUseFullBleed ? styles.fullBleedTile : styles.tile, !hasCorner && style]}
      {...pressableProps}
    >
      <ItemImageWithDecoration
        itemId={itemId}
        rectangleDecorationVisible
        circleDecorationVisible
        showLoadingOverlay={showLoadingOverlay}
        accessibilityLabel={item.name}
        testID={ids.itemImageWithDecoration.ID}
      />
      {canUseFullBleed ? (
        <Text
          typography="h6"
          color="white"
          numberOfLines={1}
          maxFontSizeMultiplier={cornerButton ? SCALE_BESIDE_BUTTON : maxFontSizeMultipliers.small}
          style={styles.priceOverPhoto}
        >
          {price}
        </Text>
      ) : (
        <View style={styles.priceRow}>
          <Text typography="h6" numberOfLines={1} style={styles.price}>
            {price}
          </Text>
          {item.shippingTypeLabel && (
            <AttributedString
              value={item.shippingTypeLabel}
              typography="p5"
              color="mediumGray"
              numberOfLines={1}
              style={styles.shipping}
            />
          )}
          {iconButtons && <View style={styles.iconButtons}>{iconButtons}</View>}
        </View>
      )}
      {CTA && <View style={styles.cta}>{CTA}</View>}
    </PlatformPressable>
  )
  // Without a corner button the pressable itself is the root and already carries `style`.
  if (!hasCorner) return tile

  // Beside the tile, not inside: a screen reader takes a button as one piece.
  return (
    <View style={style}>
      {tile}
      <View style={styles.corner}>{cornerButton}</View>
    </View>
  )
}

// Any larger, and the price would run under the corner's button.
const SCALE_BESIDE_BUTTON = 1.1
/**
 * Half goes above the photo and half below, so tiles stacked in a grid stand a full `nano` apart,
 * the amount that `useItemTileHeight` adds. The price and the corner button are offset by it too,
 * because the photo ends that far above the tile's bottom edge.
 */
const FULL_BLEED_PADDING = spacings.nano / 2

/**
 * In the price row the shipping label gives way first: it may shrink while the price keeps its
 * width. The automatic start margin pushes the icon buttons to the end of the row.
 */
const styles = StyleSheet.create({
  tile: { paddingVertical: spacings.tiny },
  fullBleedTile: { paddingVertical: FULL_BLEED_PADDING },
  priceOverPhoto: {
    position: 'absolute',
    start: 0,
    bottom: FULL_BLEED_PADDING,
    maxWidth: '100%',
    paddingVertical: spacings.nano,
    paddingHorizontal: spacings.tiny,
    backgroundColor: withOpacity(colors.darkGray, 0.7),
  },
  priceRow: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacings.micro,
    marginTop: spacings.tiny,
  },
  price: { flexShrink: 0 },
  shipping: { flexShrink: 1 },
  iconButtons: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacings.tiny,
    marginStart: 'auto',
    paddingStart: spacings.tiny,
  },
  corner: { position: 'absolute', end: spacings.micro, bottom: spacings.micro + FULL_BLEED_PADDING },
  cta: { marginTop: spacings.tiny },
})
