import { StyleSheet, View, type ViewProps } from 'react-native'
import { useAppSelector } from '@/core/store/hooks'
import { colors, type ImageUrlTemplate, LoadingStateOverlay, spacings, testIDs } from '@/design'
import { api } from '@/schema/api'
import { type DecorationSize, ItemDecorationCircle, ItemDecorationRectangle } from './ItemDecoration'
import { ItemPhoto } from './ItemPhoto'

const BUNDLE_OFFER_STYLE_SMALL = 5
const BUNDLE_OFFER_STYLE_REGULAR = spacings.xxSmall

type Props = ViewProps & {
  itemId: string
  decorationSize?: DecorationSize
  imageUrlTemplate?: ImageUrlTemplate
  rectangleDecorationVisible?: boolean
  circleDecorationVisible?: boolean
  /** Draws the card of a bundle under the photo, also for an item that is none. */
  bundleOfferExtendedBackgroundStyle?: 'small' | 'regular'
  showLoadingOverlay?: boolean
}

export function ItemImageWithDecoration({
  itemId,
  decorationSize = 'regular',
  imageUrlTemplate = 'thumbnail',
  rectangleDecorationVisible = false,
  circleDecorationVisible = false,
  bundleOfferExtendedBackgroundStyle: cardStyle,
  showLoadingOverlay = false,
  accessibilityLabel,
  testID,
  ...viewProps
}: Props) {
  const item = useAppSelector((state) => state.entity.items[itemId])
  const isBundle = useAppSelector((state) => state.entity.itemDetails[itemId]?.type === api.ItemType.ITEM_TYPE_BUNDLE)
  if (!item) return null

  const { itemDecorationRectangle: rectangle, itemDecorationCircle: circle } = item
  const hasCard = isBundle || cardStyle !== undefined
  const offset = cardStyle === 'small' ? BUNDLE_OFFER_STYLE_SMALL : BUNDLE_OFFER_STYLE_REGULAR
  const ids = testIDs.components.ItemImageWithDecoration(testID)

  return (
    <View testID={ids.ID} {...viewProps}>
      {hasCard && <View style={[styles.card, { top: offset, start: offset }]} />}
      <ItemPhoto
        uri={item.photoUrl}
        urlTemplate={imageUrlTemplate}
        label={accessibilityLabel}
        marginBottom={hasCard ? offset : 0}
      />
      {rectangleDecorationVisible && rectangle && (
        <ItemDecorationRectangle value={rectangle} testID={ids.itemDecorationRectangle.ID} style={styles.rectangle} />
      )}
      {circleDecorationVisible && circle && (
        <ItemDecorationCircle value={circle} size={decorationSize} style={styles.circle} />
      )}
      {showLoadingOverlay && <LoadingStateOverlay />}
    </View>
  )
}

const styles = StyleSheet.create({
  card: { position: 'absolute', end: 0, bottom: 0, borderRadius: 2, backgroundColor: colors.lightGray },
  rectangle: { position: 'absolute', top: 0, start: 0, maxWidth: '100%' },
  circle: { position: 'absolute', top: spacings.tiny, end: spacings.tiny },
})
