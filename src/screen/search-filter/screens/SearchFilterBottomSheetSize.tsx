/*
 * Lists the sizes to filter by as one flat list: a row for all sizes, then each size group
 * followed by the sizes that the selector returned. Marks are worked out from the current
 * criteria, so a press only changes the search and the rows follow from it. The row for all sizes
 * and the group rows go through `change`, while a single size is dispatched as `pressSize` with
 * its group.
 */
import { useTranslation } from 'react-i18next'
import { searchActions } from '@/core/search/state/searchSlice'
import { useAppDispatch, useMemoizedAppSelector } from '@/core/store/hooks'
import { animateNextLayout } from '@/design'
import type { api } from '@/schema/api'
import { type Choice, ChoiceList } from '../ChoiceList'
import { makeSelectSizesSelection } from '../filterSelectors'
import { useSearchFilter } from '../hooks/useSearchFilter'
import { pressSize } from '../operations/filterOperations'

export function SearchFilterBottomSheetSize() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { id, criteria, change } = useSearchFilter()
  const { sizeGroups, sizes } = useMemoizedAppSelector(makeSelectSizesSelection, (state, select) =>
    select(state, { id }),
  )
  const hasSize = criteria.sizeId.length > 0
  // With no size chosen, a group that isn't the current one is marked as one that opens. Once a
  // size is chosen, the other groups carry no mark.
  const unchosenGroupMark = hasSize ? undefined : 'opens'

  const all: Choice = {
    key: 'all',
    label: t('search-filter:size-all'),
    mark: hasSize || criteria.sizeGroupId.length > 0 ? undefined : 'chosen',
    onPress() {
      // Comes before the change, because it applies to the layout that the change brings about.
      animateNextLayout()
      change(searchActions.resetSize(id))
    },
  }

  // Each group is followed by the whole of `sizes`, so the `size-` keys stay distinct only if
  // sizes come together with a single group.
  const groupWithSizes = ({ id: sizeGroupId, name }: api.ItemSizeGroup): Choice[] => [
    {
      key: `sizeGroup-${sizeGroupId}`,
      label: name,
      mark: criteria.sizeGroupId[0] === sizeGroupId ? 'chosen' : unchosenGroupMark,
      onPress() {
        animateNextLayout()
        change(searchActions.updateSizeGroup({ id, sizeGroupId }))
      },
    },
    ...sizes.map((size) => ({
      key: `size-${size.id}`,
      label: size.name,
      isChecked: criteria.sizeId.includes(size.id),
      onPress: () => dispatch(pressSize({ id, sizeId: size.id, sizeGroupId })),
    })),
  ]

  return <ChoiceList choices={[all, ...sizeGroups.flatMap(groupWithSizes)]} />
}
