import { StyleSheet } from 'react-native'
import { SearchSaveCriteriaToggleBar } from '@/core/search/SearchSaveCriteriaToggleBar'
import { useSavableCriteria } from '../hooks/useSavableCriteria'

const SAVED_SEARCH_BAR_HEIGHT = 72

export function SaveSearchSwitch() {
  const criteria = useSavableCriteria()
  return criteria ? <SearchSaveCriteriaToggleBar criteria={criteria} style={styles.bar} /> : null
}

const styles = StyleSheet.create({
  bar: { height: SAVED_SEARCH_BAR_HEIGHT, paddingVertical: 0 },
})
