import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { negative } from '@/core/format/money'
import { type PriceBreakdownLine, PriceBreakdownTable } from '@/core/money/PriceBreakdownTable'
import { useAppSelector } from '@/core/store/hooks'
import { Divider, spacings, Text } from '@/design'
import type { AvailableShippingClass } from '../shippingClasses'

type Props = { itemId: string; selectedShippingClass?: AvailableShippingClass }

const sumLook = { titleTypography: 'h6', valueTypography: 'h6', titleColor: 'black', valueColor: 'black' } as const

/** What the seller earns on a sold item with the chosen label. */
export function ShippingPriceSummary({ itemId, selectedShippingClass }: Props) {
  const { t } = useTranslation()
  const price = useAppSelector((state) => state.entity.items[itemId]?.price)
  const fees = useAppSelector((state) => state.entity.itemDetails[itemId]?.salesFees)
  const shippingFee = selectedShippingClass?.fee ?? 0
  const valueHidden = !selectedShippingClass

  const lines: PriceBreakdownLine[] =
    price === undefined || !fees
      ? []
      : [
          { title: t('shipping:shipping-price-summary.item-price'), value: price, valueHidden },
          ...fees.map(({ message, fee }) => ({ title: message, value: negative(fee), hidden: valueHidden })),
          { title: t('shipping:shipping-price-summary.shipping'), value: negative(shippingFee), valueHidden },
          {
            title: t('shipping:shipping-price-summary.you-earn'),
            value: fees.reduce((rest, { fee }) => rest - fee, price - shippingFee),
            valueHidden,
            ...sumLook,
          },
        ]

  return (
    <View style={styles.summary}>
      <Text typography="h5" accessibilityRole="header">
        {t('shipping:shipping-price-summary.title')}
      </Text>
      <Divider />
      <PriceBreakdownTable data={lines} />
    </View>
  )
}

const styles = StyleSheet.create({
  summary: { gap: spacings.tiny, marginTop: spacings.standard, marginHorizontal: spacings.xSmall },
})
