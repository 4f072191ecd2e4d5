/*
 * Shows the button that opens the filter sheet, with the number of applied filters as its badge.
 * The surrounding search's id serves both the count and the sheet, so the two refer to the same
 * search.
 */
import { memo } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useSearchContext } from '@/core/search/searchContext'
import { makeSelectAppliedFilterCount } from '@/core/search/state/searchSelectors'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import { colors, IconButton, spacings, WithBadge } from '@/design'

/**
 * Takes no props, so with `memo` a render of the parent doesn't reach it. It renders again when
 * its own hooks bring something new, such as another count or another search id.
 */
export const SearchResultsFilter = memo(function SearchResultsFilter() {
  const { t } = useTranslation()
  const { id } = useSearchContext()
  const navigation = useAppNavigation()
  const count = useMemoizedAppSelector(makeSelectAppliedFilterCount, (state, select) => select(state, { id }))

  return (
    <WithBadge badgeCount={count} testID="SearchResultsFilter" style={styles.badged}>
      <IconButton
        type={{ name: 'iconOnly' }}
        iconKind="filter_24"
        iconColor={colors.darkGray}
        accessibilityLabel={t('accessibility:open-filter-menu')}
        onPress={() => navigation.navigate('SearchFilterBottomSheet', { searchId: id })}
      />
    </WithBadge>
  )
})

const styles = StyleSheet.create({
  badged: { marginEnd: spacings.tiny },
})
