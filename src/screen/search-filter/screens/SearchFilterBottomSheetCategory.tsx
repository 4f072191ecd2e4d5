/*
 * Lists the categories as one column: an entry for all, the path down to the current choice, then
 * the level below it. The rows come from the selector, and a press goes to pressCategory, which
 * decides what the choice becomes. The changed criteria then produce the next set of rows, so no
 * open or closed state is kept here.
 */
import { useTranslation } from 'react-i18next'
import { searchActions } from '@/core/search/state/searchSlice'
import { useAppDispatch, useMemoizedAppSelector } from '@/core/store/hooks'
import { animateNextLayout } from '@/design'
import { type Choice, ChoiceList } from '../ChoiceList'
import {
  type CategorySelectionEntry,
  makeSelectCategoriesSelection,
  makeSelectSelectedCategoryHierarchy,
} from '../filterSelectors'
import { useSearchFilter } from '../hooks/useSearchFilter'
import { pressCategory } from '../operations/filterOperations'

export function SearchFilterBottomSheetCategory() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { id, criteria, change } = useSearchFilter()
  const entries = useMemoizedAppSelector(makeSelectCategoriesSelection, (state, select) => select(state, { id }))
  const hierarchy = useMemoizedAppSelector(makeSelectSelectedCategoryHierarchy, (state, select) =>
    select(state, { id }),
  )

  const all: Choice = {
    key: 'all',
    label: t('search-filter:category-all'),
    mark: hierarchy.length === 0 ? 'chosen' : undefined,
    onPress() {
      // Must come before the change, since it is the following layout that gets animated.
      animateNextLayout()
      change(searchActions.resetCategory(id))
    },
  }

  // A leaf at depth 2 gets an indent of 1, and one at depth 0 stays at 0.
  function toChoice(entry: CategorySelectionEntry): Choice {
    const { category, depth, hasChildren } = entry
    const isChosen = criteria.categoryId.includes(category.id)
    const row = {
      key: String(category.id),
      label: category.name,
      onPress() {
        animateNextLayout()
        dispatch(pressCategory({ id, entry }))
      },
    }
    // A leaf's checkbox takes the first step of its indent.
    if (!hasChildren) return { ...row, isChecked: isChosen, indent: Math.max(depth - 1, 0) }
    // One level below the last chosen category: with Women and Shoes chosen the length is 2, so a
    // child of Shoes that has children itself is marked as opening further.
    if (depth === hierarchy.length) return { ...row, indent: depth, mark: 'opens' }
    // What remains is mostly the path. With Shoes chosen, Shoes carries the mark and Women above
    // it has none.
    return { ...row, indent: depth, mark: isChosen ? 'chosen' : undefined }
  }

  return <ChoiceList choices={[all, ...entries.map(toChoice)]} />
}
