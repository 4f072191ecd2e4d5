/*
 * Shows an item's price with what belongs to it: the former price, the saving, the delivery fee
 * and a promotion line. The item and its price details are looked up separately by id, and until
 * the details are there the item's own price stands alone. After that an experiment picks one of
 * two layouts, both fed the same details. Each draws delivery only when a shipping price is known,
 * and 0 counts as known.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { makeSelectItem, useItemSelector } from '@/core/item/itemSelectors'
import { FormerPrice, PriceText } from '@/core/money/PriceText'
import { LabelChip, spacings, TaggedText, Text } from '@/design'
import type { api } from '@/schema/api'
import { useItemPriceDetails } from '../hooks/useItemPriceDetails'
import { LinkedMessage } from './LinkedMessage'

type Props = { itemId: string; promotionMessage?: api.AttributedString | null }
/**
 * The layouts below take the details as present, so the check for undefined has to happen before
 * them.
 */
type Details = NonNullable<ReturnType<typeof useItemPriceDetails>>

export function ItemDetailItemPrice({ itemId, promotionMessage }: Props) {
  const item = useItemSelector(makeSelectItem, itemId)
  const details = useItemPriceDetails(itemId)
  // Strictly above: the EXPERIMENT variant itself still gets StandardPrice.
  const isCompact = useExperiment('app-intro-balance-item-detail') > BaseExperimentVariant.EXPERIMENT
  // The promotion message waits for the details as well. With neither details nor item, nothing is
  // drawn.
  if (!details) return item ? <ItemPrice price={item.price} /> : null
  return (
    <View>
      {isCompact ? <CompactPrice {...details} /> : <StandardPrice {...details} />}
      {promotionMessage && <LinkedMessage value={promotionMessage} color="positive" />}
    </View>
  )
}

function ItemPrice({ price }: { price: number }) {
  const formatCurrency = useFormatCurrency()
  return (
    <Text typography="h2" color="black">
      {formatCurrency(price)}
    </Text>
  )
}

function CompactPrice({ price, originalPrice, isDiscountMessageVisible, shippingPrice }: Details) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  // Both 0 and undefined fall through to the free-shipping text. The chip's own check for
  // undefined keeps an unknown fee from reading as free.
  const delivery = shippingPrice
    ? t('common:delivery-fee', { shippingFee: formatCurrency(shippingPrice) })
    : t('common:free-shipping')
  return (
    <View style={[styles.line, styles.centered]}>
      <ItemPrice price={price} />
      {isDiscountMessageVisible && <FormerPrice typography="p3">{formatCurrency(originalPrice)}</FormerPrice>}
      {shippingPrice !== undefined && <LabelChip title={delivery} style={styles.chip} />}
    </View>
  )
}

function StandardPrice(details: Details) {
  const { price, originalPrice, savingPrice, isDiscountMessageVisible, shippingPrice, shippingCouponDiscount } = details
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  return (
    <>
      <View style={styles.line}>
        <ItemPrice price={price} />
        {shippingPrice !== undefined && <DeliveryFee fee={shippingPrice} discount={shippingCouponDiscount} />}
      </View>
      {isDiscountMessageVisible && (
        <View style={styles.line}>
          <FormerPrice typography="p3">{formatCurrency(originalPrice)}</FormerPrice>
          <TaggedText
            typography="p3"
            color="positive"
            text={t('item-detail:you-save', { savingPrice: formatCurrency(savingPrice) })}
          />
        </View>
      )}
    </>
  )
}

/**
 * The fee is the one before the coupon. A fee of 500 with a discount of 200 shows 500 as the
 * former price and 300 to pay. A discount of 500 or more shows free delivery, so the difference
 * never goes below zero.
 */
function DeliveryFee({ fee, discount }: { fee: number; discount: number }) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  // Has to come first: a fee of 0 also meets discount >= fee, and would read as a plus sign
  // followed by free delivery.
  if (fee === 0) return <Text typography="p2">{t('common:free-shipping')}</Text>
  return (
    <PriceText typography="p2">
      {t('item-detail:plus-sign')}
      {discount > 0 && (
        <>
          {' '}
          <FormerPrice>{formatCurrency(fee)}</FormerPrice>{' '}
        </>
      )}
      {discount >= fee
        ? t('common:free-delivery')
        : t('item-detail:shipping-price', { shippingPrice: formatCurrency(fee - discount) })}
    </PriceText>
  )
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: spacings.tiny },
  centered: { alignItems: 'center' },
  chip: { alignSelf: 'center' },
})
