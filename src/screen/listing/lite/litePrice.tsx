import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Keyboard, StyleSheet } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useListingContext } from '@/core/listing/listingContext'
import { createAmountText } from '@/core/money/amountText'
import { useMoneyLocale } from '@/core/money/currencyHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { Icon, PlatformPressable, spacings, Text, TextButton, TextField } from '@/design'
import { useListingForm, useListingSelector } from '../hooks/useListingForm'
import { usePriceValidation } from '../hooks/usePriceValidation'
import { fetchSalesFees } from '../operations/priceOperations'
import { makeSelectYouEarn } from '../state/listingSelectors'
import { updatePrice } from '../state/listingSlice'
import { liteStyles } from './liteStyles'

// "999,999": well above the highest price, and within what the wire can carry.
const MAX_PRICE_CHARS = 7

/** Whole amounts. Every key goes into the form, so that List never sends an older price. */
function usePriceInput() {
  const dispatch = useAppDispatch()
  const money = useMoneyLocale()
  const { id } = useListingContext()
  const price = useListingForm((form) => form.sellItem.price)
  const [typed, setTyped] = useState({ text: '', price: 0 })
  const rules = createAmountText(money, false, false)
  // "12." and "0" are no amounts to print, so the typed text stays for as long as it means the price.
  // An item from elsewhere may have cents.
  const value = typed.price === price ? typed.text : createAmountText(money, false, price % 100 !== 0).toText(price)

  function onChangeText(changed: string) {
    const entered = rules.enter(changed, value)
    const { text, amount } = rules.settle(entered)
    setTyped({ text: text || (/^[0.,]+/.exec(entered)?.[0] ?? ''), price: amount ?? 0 })
    dispatch(updatePrice({ id, price: amount ?? 0 }))
  }
  return { value, onChangeText }
}

export function LiteListingPrice() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  const price = useListingForm((form) => form.sellItem.price)
  const hasFailed = useListingForm((form) => form.hasSalesFeesError) && price > 0
  const { errorMessage } = usePriceValidation({ price, earnings: useListingSelector(makeSelectYouEarn) })
  const retry = (
    <TextButton kind="text" size="small" title={t('common:retry')} onPress={() => dispatch(fetchSalesFees({ id }))} />
  )

  return (
    <TextField
      {...usePriceInput()}
      kind="text"
      hideCharacterCount
      hideClearButton
      keyboardType="number-pad"
      label={t('listing:price-title')}
      prefix={t('common:currency-symbol')}
      maxLength={MAX_PRICE_CHARS}
      helperText={
        hasFailed || errorMessage
          ? { pattern: 'error', text: errorMessage ?? t('listing:price-edit.earnings-failed') }
          : undefined
      }
      trailingIcon={hasFailed && retry}
      style={liteStyles.field}
    />
  )
}

export function LiteListingYouEarn() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const formatCurrency = useFormatCurrency()
  const { id } = useListingContext()
  const hasPrice = useListingForm((form) => form.sellItem.price > 0)
  const earnings = useListingSelector(makeSelectYouEarn)
  if (!hasPrice) return null

  function showBreakdown() {
    Keyboard.dismiss()
    navigation.navigate('LiteListingEarningsBreakdownBottomSheet', { listingContextId: id })
  }

  return (
    <PlatformPressable disabled={earnings === undefined} style={[liteStyles.field, styles.row]} onPress={showBreakdown}>
      <Text typography="h6" style={styles.title}>
        {t('listing:you-earn')}
      </Text>
      <Text typography="p3">{earnings === undefined ? t('listing:empty-fee') : formatCurrency(earnings)}</Text>
      <Icon kind="down_16" />
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.micro },
  title: { flex: 1 },
})
