import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { Text } from '@/design'
import { usePriceBreakdown } from './usePriceBreakdown'

/** Blank, at its full height, until the fees of exactly this price are known. */
export function EarningsLine({ itemId, price }: { itemId: string; price?: number | null }) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const { priceBreakdown } = usePriceBreakdown({ itemId, price })
  return (
    <Text typography="p4" aria-live="polite" style={styles.line}>
      {priceBreakdown ? t('offer:you-make', { price: formatCurrency(priceBreakdown.earnings) }) : '\u00a0'}
    </Text>
  )
}

const styles = StyleSheet.create({
  line: { textAlign: 'center' },
})
