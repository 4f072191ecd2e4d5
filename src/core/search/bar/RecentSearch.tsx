import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { useAppDispatch } from '@/core/store/hooks'
import { animateNextLayout, colors, Icon, IconButton, ListItem, PlatformPressable, spacings } from '@/design'
import { api } from '@/schema/api'
import { useSubmitSearchCriteria } from '../hooks/useSubmitSearchCriteria'
import { removeRecentSearch } from '../operations/recentSearchOperations'
import { SearchKeyword } from '../SearchKeyword'
import { useSearchSuggestContext } from './searchSuggestContext'

export function RecentSearch({ criteria }: { criteria: api.SearchCriteria }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const submit = useSubmitSearchCriteria()
  const { setIsActive } = useSearchSuggestContext()

  function choose() {
    submit({ params: { criteria, searchType: api.TrackRequest.SearchType.SEARCH_RECENT } })
    setIsActive(false)
  }

  function remove() {
    animateNextLayout()
    dispatch(removeRecentSearch(criteria))
  }

  return (
    <PlatformPressable onPress={choose}>
      <ListItem
        style={styles.row}
        startContent={<Icon kind="clock_24" color={colors.darkGray} />}
        bodyContent={<SearchKeyword criteria={criteria} />}
        endContent={
          <IconButton
            type={{ name: 'iconOnly', size: 'small' }}
            iconKind="close_outline_16"
            iconColor={colors.mediumGray}
            accessibilityLabel={t('accessibility:remove-recent-search')}
            onPress={remove}
          />
        }
      />
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  row: { paddingVertical: spacings.xxSmall },
})
