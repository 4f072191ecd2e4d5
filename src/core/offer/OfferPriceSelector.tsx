import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { calculateDiscountedPrice } from '@/core/item/itemPrices'
import { makeSelectItem, makeSelectPresetOffers, useItemSelector } from '@/core/item/itemSelectors'
import { colors, PlatformPressable, spacings, Text } from '@/design'

type Props = { itemId: string; onPress: (offerPrice: number, index: number) => void }

export const DEFAULT_OFFER_DROP_RATIOS = [20, 15, 10]

export function useOfferDropRatios(itemId: string) {
  const presets = useItemSelector(makeSelectPresetOffers, itemId)
  return presets.length > 0 ? presets.map(({ dropRatio }) => dropRatio) : DEFAULT_OFFER_DROP_RATIOS
}

export function OfferPriceSelector({ itemId, onPress }: Props) {
  const item = useItemSelector(makeSelectItem, itemId)
  const dropRatios = useOfferDropRatios(itemId)
  if (!item) return null
  return (
    <View style={styles.row}>
      {dropRatios.map((percent, index) => {
        const price = calculateDiscountedPrice(item.price, percent)
        return <PriceButton key={index} price={price} percent={percent} onPress={() => onPress(price, index)} />
      })}
    </View>
  )
}

function PriceButton({ price, percent, onPress }: { price: number; percent: number; onPress: () => void }) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const values = { percentageDiscount: String(percent) }
  return (
    <PlatformPressable accessibilityRole="button" style={styles.button} onPress={onPress}>
      <Text typography="h3" color="primary">
        {formatCurrency(price)}
      </Text>
      <Text
        typography="p4"
        color="mediumGray"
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
})
