import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { calculateDiscountedPrice } from '@/core/item/itemPrices'
import { makeSelectItem, makeSelectPresetOffers, useItemSelector } from '@/core/item/itemSelectors'
import { colors, LoadingStateOverlay, PlatformPressable, spacings, Text } from '@/design'

type Props = {
  itemId: string
  /** In place of the item's price. */
  currentPrice?: number
  selectedIndex?: number
  isLoading?: boolean
  onPress: (offerPrice: number, index: number) => void
}

const DEFAULT_OFFER_DROP_RATIOS = [20, 15, 10]
const LARGEST_DROP = 50

export function useOfferDropRatios(itemId: string) {
  const presets = useItemSelector(makeSelectPresetOffers, itemId)
  return presets.length > 0 ? presets.map(({ dropRatio }) => dropRatio) : DEFAULT_OFFER_DROP_RATIOS
}

export function OfferPriceSelector({ itemId, currentPrice, selectedIndex, isLoading = false, onPress }: Props) {
  const item = useItemSelector(makeSelectItem, itemId)
  const dropRatios = useOfferDropRatios(itemId)
  const basePrice = currentPrice ?? item?.price
  if (basePrice === undefined) return null
  const lowestPrice = calculateDiscountedPrice(item?.price ?? 0, LARGEST_DROP)
  return (
    <View style={styles.row}>
      {dropRatios.map((percent, index) => {
        const price = calculateDiscountedPrice(basePrice, percent)
        // Off a price that the seller has lowered already, a proposal may be less than any seller takes.
        if (price < lowestPrice) return null
        return (
          <PriceButton
            key={index}
            price={price}
            percent={percent}
            selected={index === selectedIndex}
            onPress={() => onPress(price, index)}
          />
        )
      })}
      {isLoading && <LoadingStateOverlay />}
    </View>
  )
}

/** Pale blocks. Their unseen texts make them wrap as the buttons will. */
export function OfferPricePlaceholder({ price }: { price: number }) {
  const formatCurrency = useFormatCurrency()
  return (
    <View aria-hidden style={styles.row}>
      {DEFAULT_OFFER_DROP_RATIOS.map((percent) => (
        <View key={percent} style={[styles.button, styles.pale]}>
          <Text typography="h3" color="transparent">
            {formatCurrency(calculateDiscountedPrice(price, percent))}
          </Text>
          <Text typography="p4">{'\u00a0'}</Text>
        </View>
      ))}
    </View>
  )
}

type PriceButtonProps = { price: number; percent: number; selected: boolean; onPress: () => void }

function PriceButton({ price, percent, selected, onPress }: PriceButtonProps) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const values = { percentageDiscount: String(percent) }
  return (
    <PlatformPressable
      accessibilityRole="button"
      aria-selected={selected}
      style={[styles.button, selected && styles.selected]}
      onPress={onPress}
    >
      <Text typography="h3" color={selected ? 'white' : 'primary'}>
        {formatCurrency(price)}
      </Text>
      <Text
        typography="p4"
        color={selected ? 'white' : 'mediumGray'}
        accessibilityLabel={t('offer:to-likers-sheet.a11y.percentage-discount', values)}
      >
        {t('offer:percentage-discount-label', values)}
      </Text>
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacings.xxSmall },
  button: {
    flexGrow: 1,
    minWidth: '30%',
    alignItems: 'center',
    padding: spacings.tiny,
    borderWidth: 1,
    borderColor: colors.lightGray,
    borderRadius: 4,
  },
  pale: { borderColor: colors.ultraLightGray, backgroundColor: colors.ultraLightGray },
  selected: { borderColor: colors.primary, backgroundColor: colors.primary },
})
