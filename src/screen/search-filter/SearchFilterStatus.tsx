/*
 * Shows the sale status filter as a row of chips. The selected chip is derived from the criteria,
 * and a press sends that chip's status for the current search.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { searchActions } from '@/core/search/state/searchSlice'
import { ActionChip, InfoListItem, ListDivider, spacings } from '@/design'
import { selectedStatusOf } from './filterSelectors'
import { useSearchFilter } from './hooks/useSearchFilter'

/**
 * The literal types kept by "as const" let the compiler check the statuses and translation keys
 * where they are used.
 */
const CHIPS = [
  { status: 'any', label: 'search-filter:status-any' },
  { status: 'forSale', label: 'search-filter:status-for-sale' },
  { status: 'sold', label: 'search-filter:status-sold' },
] as const

export function SearchFilterStatus() {
  const { t } = useTranslation()
  const { id, criteria, change } = useSearchFilter()
  // Statuses are distinct, so at most one chip is selected. Pressing the selected one sends the
  // same status again instead of clearing it; "any" is the way back.
  const chips = CHIPS.map(({ status, label }) => (
    <ActionChip
      key={status}
      chipKind="choice"
      design={{ kind: 'labelOnly', label: t(label) }}
      selected={status === selectedStatusOf(criteria)}
      onPress={() => change(searchActions.updateStatus({ id, status }))}
    />
  ))

  return (
    <>
      <InfoListItem
        kind="horizontal"
        title={t('search-filter:status-title')}
        body={<View style={styles.chips}>{chips}</View>}
        style={styles.row}
      />
      <ListDivider />
    </>
  )
}

const styles = StyleSheet.create({
  row: { alignItems: 'center' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacings.xxSmall },
})
