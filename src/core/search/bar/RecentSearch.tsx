import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { useAppDispatch } from '@/core/store/hooks'
import { animateNextLayout, colors, Icon, IconButton, ListItem, PlatformPressable, spacings } from '@/design'
import type { api } from '@/schema/api'
import { removeRecentSearch } from '../operations/recentSearchOperations'
import { SearchKeyword } from '../SearchKeyword'

type Props = { criteria: api.SearchCriteria; onChoose: (criteria: api.SearchCriteria) => void }

export function RecentSearch({ criteria, onChoose }: Props) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()

  function remove() {
    animateNextLayout()
    dispatch(removeRecentSearch(criteria))
  }

  return (
    <PlatformPressable onPress={() => onChoose(criteria)}>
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
