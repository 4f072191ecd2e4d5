import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { calculateDiscountedPrice } from '@/core/item/itemPrices'
import { makeSelectItem, useItemSelector } from '@/core/item/itemSelectors'
import { CurrencyInput } from '@/core/money/CurrencyInput'
import { colors, LoadingStateOverlay, spacings, Text, TextButton } from '@/design'
import { BundleItemRow, BundleSummary } from './BundleSummary'
import { OfferHelp } from './NewPriceForm'
import { OfferPriceSelector, useOfferDropRatios } from './OfferPriceSelector'
import { OfferDialogType } from './offerDialogs'
import { useAllowsCents } from './offerHooks'
import { type OfferSteps, useSubmitOffer } from './useSubmitOffer'

export type BuyerOfferProps = {
  /** Of a bundle: its first item. */
  itemId: string
  availableBundleItems?: readonly { itemId: string }[]
  bundleShippingFee?: number
  /** What the offer undercuts, where that isn't the item's price. */
  currentPrice?: number
  /** A preset that was pressed before the sheet opened. */
  initialPrice?: number
}

type Props = BuyerOfferProps & OfferSteps & { dialogType: OfferDialogType }

export function BuyerOfferDialog(props: Props) {
  const { dialogType, itemId, availableBundleItems = [], bundleShippingFee, currentPrice, initialPrice } = props
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const allowsCents = useAllowsCents()
  const listPrice = useItemSelector(makeSelectItem, itemId)?.price ?? 0
  const basePrice = currentPrice ?? listPrice
  const dropRatios = useOfferDropRatios(itemId)
  const [{ price, presetIndex }, setEntry] = useState<{ price?: number | null; presetIndex?: number }>(() => {
    const index = dropRatios.findIndex((ratio) => calculateDiscountedPrice(basePrice, ratio) === initialPrice)
    return { price: initialPrice, presetIndex: index < 0 ? undefined : index }
  })
  const { isValidating, submit } = useSubmitOffer(props)
  const canSubmit = !!price && price > 0 && !isValidating
  const next = () => canSubmit && submit(price)
  const isBundle = dialogType === OfferDialogType.BUNDLE

  return (
    <>
      <ScrollView alwaysBounceVertical={false} keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
        {isBundle ? (
          <View style={styles.items}>
            {availableBundleItems.map((entry) => (
              <BundleItemRow key={entry.itemId} itemId={entry.itemId} />
            ))}
          </View>
        ) : (
          <Text typography="p2" color="mediumGray">
            {t(basePrice === listPrice ? 'offer:listed-at' : 'offer:offered-at', { price: formatCurrency(basePrice) })}
          </Text>
        )}
        {dialogType === OfferDialogType.OFFER_PRICE_SELECTOR && (
          <OfferPriceSelector
            itemId={itemId}
            currentPrice={currentPrice}
            selectedIndex={presetIndex}
            onPress={(price, presetIndex) => setEntry({ price, presetIndex })}
          />
        )}
        <View style={styles.box}>
          <Text typography="h6" style={styles.label}>
            {t('offer:your-offer')}
          </Text>
          <View style={styles.field}>
            <CurrencyInput
              value={price}
              typography="h3"
              placeholder="0"
              allowDecimals={allowsCents}
              accessibilityLabel={t('offer:your-offer')}
              style={styles.amount}
              onChangeValue={(price) => setEntry({ price })}
              onSubmitEditing={next}
            />
          </View>
        </View>
        {isBundle && <BundleSummary subtotal={currentPrice} shippingFee={bundleShippingFee} offerPrice={price} />}
      </ScrollView>
      <View style={styles.footer}>
        <OfferHelp />
        <TextButton
          kind="filledPrimary"
          title={t(price ? 'common:next' : 'offer:name-your-price')}
          disabled={!canSubmit}
          onPress={next}
        />
      </View>
      {isValidating && <LoadingStateOverlay />}
    </>
  )
}

const styles = StyleSheet.create({
  body: { gap: spacings.xSmall, paddingHorizontal: spacings.xSmall },
  items: { gap: spacings.tiny },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacings.tiny,
    padding: spacings.xSmall,
    borderWidth: 1,
    borderColor: colors.lightGray,
    borderRadius: 4,
  },
  label: { flex: 1 },
  field: { flex: 3, alignItems: 'flex-end' },
  amount: {
    minWidth: '45%',
    maxWidth: '100%',
    justifyContent: 'flex-end',
    borderBottomWidth: 1,
    borderBottomColor: colors.lightGray,
  },
  footer: { gap: spacings.xxSmall, padding: spacings.xSmall },
})
