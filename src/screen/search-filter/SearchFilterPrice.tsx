/*
 * Shows two currency fields for the lowest and highest price of a search. Both are the same
 * component, told by its bound prop which criterion to read and write, and changes go out through
 * the shared filter hook.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { CurrencyInput } from '@/core/money/CurrencyInput'
import { searchActions } from '@/core/search/state/searchSlice'
import { colors, InfoListItem, spacings, Text } from '@/design'
import { useSearchFilter } from './hooks/useSearchFilter'
import { useSearchFilterContext } from './searchFilterContext'

export function SearchFilterPrice() {
  const { t } = useTranslation()
  // Used as the key of the range below, so a new count makes React mount both fields afresh and
  // drop whatever local state they hold, such as half-typed text.
  const { resetCount } = useSearchFilterContext()
  return (
    <InfoListItem
      title={t('search-filter:price-title')}
      body={
        <View key={resetCount} style={styles.range}>
          <PriceBound bound="minPrice" placeholder={t('search-filter:price-placeholder-min')} />
          <Text typography="h6">{t('common:between-ranges-symbol')}</Text>
          <PriceBound bound="maxPrice" placeholder={t('search-filter:price-placeholder-max')} />
        </View>
      }
    />
  )
}

/**
 * The bound serves as a computed key, so an edit sends only its own side: 5 in the lower field
 * gives { id, minPrice: 5 }. An emptied field has no amount and is sent as 0.
 */
function PriceBound({ bound, placeholder }: { bound: 'minPrice' | 'maxPrice'; placeholder: string }) {
  const { id, criteria, change } = useSearchFilter()
  // Decimals are accepted only in the experiment variant; other variants leave them off.
  const allowDecimals = useExperiment('cents') === BaseExperimentVariant.EXPERIMENT
  return (
    <CurrencyInput
      typography="p2"
      value={criteria[bound]}
      placeholder={placeholder}
      accessibilityLabel={placeholder}
      allowDecimals={allowDecimals}
      settleOnUnmount
      style={styles.field}
      onChangeValue={(amount) => change(searchActions.updatePrices({ id, [bound]: amount ?? 0 }))}
    />
  )
}

const styles = StyleSheet.create({
  range: { flexDirection: 'row', alignItems: 'center', gap: spacings.xSmall },
  field: { flex: 1, paddingVertical: spacings.xxSmall, borderBottomWidth: 1, borderColor: colors.lightGray },
})
