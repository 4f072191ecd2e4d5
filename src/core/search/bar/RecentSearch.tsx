/*
 * Shows one earlier search as a row that runs it again when pressed, with a button that removes it
 * from the list. The button is a sibling laid over the row, not a child of its pressable, so
 * pressing it doesn't also choose the search.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppDispatch } from '@/core/store/hooks'
import { animateNextLayout, colors, Icon, IconButton, ListItem, PlatformPressable, spacings, useGrids } from '@/design'
import type { api } from '@/schema/api'
import { removeRecentSearch } from '../operations/recentSearchOperations'
import { SearchKeyword } from '../SearchKeyword'

type Props = { criteria: api.SearchCriteria; onChoose: (criteria: api.SearchCriteria) => void }

export function RecentSearch({ criteria, onChoose }: Props) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { margin } = useGrids()

  function remove() {
    // Has to come before the dispatch, because it applies to the layout change that the removal
    // causes.
    animateNextLayout()
    dispatch(removeRecentSearch(criteria))
  }

  return (
    <View style={styles.frame}>
      <PlatformPressable onPress={() => onChoose(criteria)}>
        <ListItem
          style={styles.row}
          startContent={<Icon kind="clock_24" color={colors.darkGray} />}
          bodyContent={<SearchKeyword criteria={criteria} />}
          endContent={<View style={styles.roomForRemove} />}
        />
      </PlatformPressable>
      <IconButton
        type={{ name: 'iconOnly', size: 'small' }}
        iconKind="close_outline_16"
        iconColor={colors.mediumGray}
        accessibilityLabel={t('accessibility:remove-recent-search')}
        style={[styles.remove, { end: margin }]}
        onPress={remove}
      />
    </View>
  )
}

/**
 * The button is out of the flow, so `frame` centres it vertically and `roomForRemove` holds space
 * for it at the end of the row.
 */
const styles = StyleSheet.create({
  frame: { justifyContent: 'center' },
  row: { paddingVertical: spacings.xxSmall },
  roomForRemove: { width: spacings.xSmall },
  remove: { position: 'absolute' },
})
