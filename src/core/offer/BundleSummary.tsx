import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { makeSelectItem, useItemSelector } from '@/core/item/itemSelectors'
import { ItemImageWithDecoration } from '@/core/item/tile/ItemImageWithDecoration'
import { type PriceBreakdownLine, PriceBreakdownTable } from '@/core/money/PriceBreakdownTable'
import { spacings, Text, useIsAccessibilityFontScale } from '@/design'

type Props = { subtotal?: number; shippingFee?: number; offerPrice?: number | null }

export function BundleSummary({ subtotal, shippingFee, offerPrice }: Props) {
  const { t } = useTranslation()
  const lines: PriceBreakdownLine[] = [
    { title: t('offer:bundle.subtotal'), value: subtotal ?? 0, hidden: subtotal === undefined },
    { title: t('item-detail:shipping'), value: shippingFee ?? 0, hidden: shippingFee === undefined },
    {
      title: t('offer:bundle.total'),
      value: (offerPrice ?? 0) + (shippingFee ?? 0),
      valueHidden: !offerPrice,
      titleTypography: 'h6',
      titleColor: 'darkGray',
      valueTypography: 'h6',
      valueColor: 'darkGray',
    },
  ]
  return <PriceBreakdownTable data={lines} zeroFormatter={() => t('item-detail:free')} />
}

export function BundleItemRow({ itemId }: { itemId: string }) {
  const formatCurrency = useFormatCurrency()
  const hasLargeText = useIsAccessibilityFontScale()
  const item = useItemSelector(makeSelectItem, itemId)
  if (!item) return null
  return (
    <View style={styles.row}>
      <ItemImageWithDecoration itemId={itemId} style={styles.photo} />
      <Text typography="p2" numberOfLines={hasLargeText ? 2 : 1} style={styles.name}>
        {item.name}
      </Text>
      <Text typography="p2" style={styles.price}>
        {formatCurrency(item.price)}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacings.xxSmall },
  photo: { width: 40, height: 40 },
  name: { flex: 1, minWidth: '50%' },
  price: { marginStart: 'auto' },
})
