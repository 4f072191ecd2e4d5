/*
 * Draws the price field and the earnings row of one listing form, which both find through the id
 * in the listing context. A typed price goes to the store with updatePrice, and both components
 * read the form and the earnings back through selectors, so neither passes anything to the other.
 * The field also reports invalid prices and failed fee loads, while the row leads to the earnings
 * breakdown.
 */
import { useTranslation } from 'react-i18next'
import { Keyboard, StyleSheet } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useListingContext } from '@/core/listing/listingContext'
import { AmountTextField } from '@/core/money/AmountTextField'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAllowsCents } from '@/core/offer/offerHooks'
import { useAppDispatch } from '@/core/store/hooks'
import { Icon, PlatformPressable, spacings, Text, TextButton } from '@/design'
import { useListingForm, useListingSelector } from '../hooks/useListingForm'
import { usePriceValidation } from '../hooks/usePriceValidation'
import { fetchSalesFees } from '../operations/priceOperations'
import { makeSelectYouEarn } from '../state/listingSelectors'
import { updatePrice } from '../state/listingSlice'
import { liteStyles } from './liteStyles'

export function LiteListingPrice() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  const price = useListingForm((form) => form.sellItem.price)
  // A failed fee load counts only once there is a price. At 0 neither its message nor the retry
  // button shows.
  const hasFailed = useListingForm((form) => form.hasSalesFeesError) && price > 0
  const { errorMessage } = usePriceValidation({ price, earnings: useListingSelector(makeSelectYouEarn) })
  const retry = (
    <TextButton kind="text" size="small" title={t('common:retry')} onPress={() => dispatch(fetchSalesFees({ id }))} />
  )

  // A validation message wins over the text for failed fees, but retry stays visible in both
  // cases. A cleared field that reports no amount is stored as 0, so the price in the form stays a
  // number.
  return (
    <AmountTextField
      value={price}
      allowDecimals={useAllowsCents()}
      hideClearButton
      label={t('listing:price-title')}
      helperText={
        hasFailed || errorMessage
          ? { pattern: 'error', text: errorMessage ?? t('listing:price-edit.earnings-failed') }
          : undefined
      }
      trailingIcon={hasFailed && retry}
      style={liteStyles.field}
      onChangeValue={(amount) => dispatch(updatePrice({ id, price: amount ?? 0 }))}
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
  // This return has to stay below the hooks, because React needs the same hooks to run whether or
  // not there is a price.
  if (!hasPrice) return null

  function showBreakdown() {
    Keyboard.dismiss()
    navigation.navigate('LiteListingEarningsBreakdownBottomSheet', { listingContextId: id })
  }

  // Undefined earnings show the placeholder and block the press, since there is nothing to break
  // down. Earnings of 0 are a real amount and are formatted.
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
