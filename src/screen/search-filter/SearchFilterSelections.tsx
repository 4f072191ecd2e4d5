/*
 * Shows the current sort and filter values of a search as rows, each leading to the screen where
 * its value is changed. Values are held in the criteria as ids, which are turned into names
 * through the master data. Nothing is edited here, so a row changes when the criteria in the store
 * do.
 */
import { useTranslation } from 'react-i18next'
import { namesOf } from '@/core/master/masterSelectors'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { selectDistanceGroup } from '@/core/search/state/searchSelectors'
import { useAppSelector } from '@/core/store/hooks'
import { InfoListItem, ListDivider, PlatformPressable, Text } from '@/design'
import { selectedSortOf, selectMasterSet } from './filterSelectors'
import { useSearchFilter } from './hooks/useSearchFilter'
import { useTranslateSort } from './hooks/useTranslateSort'
import type { FilterScreenName } from './routes'

/**
 * No names join to an empty string, which is falsy. The rows rely on this to fall back with || to
 * the "all" or "any" text.
 */
const names = (...lookUp: Parameters<typeof namesOf>) => namesOf(...lookUp).join(', ')

/** The rows that show a filter's value and open the screen where it is chosen. */
export function SearchFilterSelections() {
  const { t } = useTranslation()
  const { translate } = useTranslateSort()
  const { id, criteria } = useSearchFilter()
  const master = useAppSelector(selectMasterSet)
  // Compares inside the selector so that it yields a boolean; the component then rerenders when
  // availability flips, not when the group object is replaced.
  const offersMeetup = useAppSelector((state) => selectDistanceGroup(state, id) !== undefined)
  // Which fallback a row uses is a matter of wording: category, size and color say "all", brand
  // and condition say "any".
  const [all, any] = [t('search-filter:all'), t('search-filter:any')]
  // A distance of 0 means no limit and shows the empty label. For sizes, chosen sizes come before
  // size groups, and just the first group is named: with no sizeId and sizeGroupId [3, 4], the row
  // shows the name of group 3.
  const { distance: distanceLimit, sizeId, sizeGroupId } = criteria

  return (
    <>
      <SearchFilterSelection
        title={t('search-filter:sort-title')}
        body={translate(selectedSortOf(criteria))}
        opens="SearchFilterBottomSheetSort"
      />
      <SearchFilterSelection
        title={t('search-filter:category-title')}
        body={names(master.itemCategories, criteria.categoryId) || all}
        opens="SearchFilterBottomSheetCategory"
      />
      <SearchFilterSelection
        title={t('search-filter:brand-title')}
        body={names(master.itemBrands, criteria.brandId) || any}
        opens="SearchFilterBottomSheetBrand"
      />
      <SearchFilterSelection
        title={t('search-filter:size-title')}
        body={names(master.itemSizes, sizeId) || names(master.itemSizeGroups, sizeGroupId.slice(0, 1)) || all}
        opens="SearchFilterBottomSheetSize"
      />
      {offersMeetup && (
        <SearchFilterSelection
          title={t('search-filter:meetup-title')}
          body={
            distanceLimit > 0 ? t('meetup:distance-limit-format', { distanceLimit }) : t('meetup:distance-limit-empty')
          }
          opens="SearchFilterBottomSheetMeetup"
        />
      )}
      <SearchFilterSelection
        title={t('search-filter:condition-title')}
        body={names(master.itemConditions, criteria.conditionId) || any}
        opens="SearchFilterBottomSheetCondition"
      />
      <SearchFilterSelection
        title={t('search-filter:color-title')}
        body={names(master.itemColors, criteria.colorId) || all}
        opens="SearchFilterBottomSheetColor"
      />
    </>
  )
}

/**
 * The target is typed as a filter screen name, so a misspelled route fails to compile. The divider
 * belongs to the row, so a hidden meetup row takes its divider along.
 */
function SearchFilterSelection({ title, body, opens }: { title: string; body?: string; opens: FilterScreenName }) {
  const navigation = useAppNavigation()
  return (
    <>
      <PlatformPressable onPress={() => navigation.navigate(opens)}>
        <InfoListItem kind="horizontal" title={title} body={<Text typography="p2">{body}</Text>} end="arrow" />
      </PlatformPressable>
      <ListDivider />
    </>
  )
}
