import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Pressable, ScrollView, StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { makeIsViewerSeller, useItemSelector } from '@/core/item/itemSelectors'
import { CurrencyInput } from '@/core/money/CurrencyInput'
import { LoadingStateOverlay, spacings, Text, TextButton } from '@/design'
import { EarningsLine } from './EarningsLine'
import { useAllowsCents } from './offerHooks'

type Props = {
  itemId: string
  /** The price that the new one answers, and what it is called. */
  label: string
  formerPrice: number
  submitTitle: string
  isSubmitting: boolean
  onSubmit: (price: number) => void
}

/** One large price field, with the earnings for the seller and a word of help for the buyer. */
export function NewPriceForm({ itemId, label, formerPrice, submitTitle, isSubmitting, onSubmit }: Props) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const allowsCents = useAllowsCents()
  const isSeller = useItemSelector(makeIsViewerSeller, itemId)
  const [price, setPrice] = useState<number | null>()
  const canSubmit = !!price && price > 0 && !isSubmitting

  function submit() {
    if (canSubmit) onSubmit(price)
  }

  return (
    <>
      <ScrollView alwaysBounceVertical={false} keyboardShouldPersistTaps="always">
        {/* Takes the taps that would reach the sheet, which puts the keyboard away. */}
        <Pressable accessible={false} tabIndex={-1} android_disableSound style={styles.body}>
          <View>
            <Text typography="p3" color="mediumGray" style={styles.centered}>
              {label}
            </Text>
            <Text typography="h5" style={styles.centered}>
              {formatCurrency(formerPrice)}
            </Text>
          </View>
          <View style={styles.field}>
            <CurrencyInput
              value={price}
              typography="h0"
              placeholder="0"
              centered
              autoFocus
              enablesReturnKeyAutomatically
              blurOnSubmit={false}
              allowDecimals={allowsCents}
              accessibilityLabel={t('offer:your-offer')}
              onChangeValue={setPrice}
              onSubmitEditing={submit}
            />
            {isSeller ? <EarningsLine itemId={itemId} price={price} /> : <OfferHelp />}
          </View>
          <TextButton
            kind="filledPrimary"
            title={price ? submitTitle : t('offer:name-your-price')}
            disabled={!canSubmit}
            onPress={submit}
          />
        </Pressable>
      </ScrollView>
      {isSubmitting && <LoadingStateOverlay />}
    </>
  )
}

export function OfferHelp() {
  const { t } = useTranslation()
  return (
    <Text typography="p4" color="mediumGray" style={styles.centered}>
      {t('offer:guide-for-buyer')}
    </Text>
  )
}

const styles = StyleSheet.create({
  body: { gap: spacings.standard, padding: spacings.xSmall, paddingTop: spacings.standard, cursor: 'auto' },
  field: { gap: spacings.tiny },
  centered: { textAlign: 'center' },
})
