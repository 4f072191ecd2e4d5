/*
 * Derives what the filter sheet shows from the app state: the criteria of one search joined with
 * the master data. The makeSelect functions each build a new selector, so a caller keeps its own
 * memory of the last result. They start from selectMasterSet and from selectFilterCriteria, which
 * puts empty criteria in place of a missing search, so later steps need no null check. The
 * category listing builds on the hierarchy selector, while sort and status are plain functions of
 * the criteria.
 */
import { findByIds, hierarchyOf } from '@/core/master/masterSelectors'
import type { FilterStatus } from '@/core/search/criteria'
import { selectCriteria } from '@/core/search/state/searchSelectors'
import { createAppSelector } from '@/core/store/createAppSelector'
import type { AppState } from '@/core/store/types'
import { api } from '@/schema/api'

const { ON_SALE, SOLD_OUT, TRADING } = api.Item.Status
/**
 * One shared instance, so a missing search yields the same reference on every call and does not
 * look like a change.
 */
const NO_CRITERIA = new api.SearchCriteria()

export type CategorySelectionEntry = { category: api.ItemCategory; depth: number; hasChildren: boolean }
type SizesSelection = { sizeGroups: api.ItemSizeGroup[]; sizes: api.ItemSize[] }

export const selectMasterSet = (state: AppState) => state.entity.masterSet

/** A search that has gone reads as one without filters. */
export const selectFilterCriteria = (state: AppState, { id }: { id: string }) =>
  selectCriteria(state, id) ?? NO_CRITERIA

/**
 * Any falsy sort, not just a missing one, reads as best match.
 */
export const selectedSortOf = ({ sort }: api.SearchCriteria) => sort || api.SearchCriteria.Sort.BEST_MATCH

/**
 * Being for sale must be the sole status: [ON_SALE] gives 'forSale', [ON_SALE, SOLD_OUT] gives
 * 'sold', and an empty list gives 'any'.
 */
export function selectedStatusOf({ status }: api.SearchCriteria): FilterStatus {
  if (status.length === 1 && status[0] === ON_SALE) return 'forSale'
  return status.includes(SOLD_OUT) || status.includes(TRADING) ? 'sold' : 'any'
}

export const makeSelectSelectedBrands = () =>
  createAppSelector('makeSelectSelectedBrands', [selectMasterSet, selectFilterCriteria], (master, { brandId }) =>
    findByIds(master.itemBrands, brandId),
  )

/** From the top level down to the first chosen category. */
export const makeSelectSelectedCategoryHierarchy = () =>
  createAppSelector(
    'makeSelectSelectedCategoryHierarchy',
    [selectMasterSet, selectFilterCriteria],
    (master, { categoryId: [first = 0] }) => hierarchyOf(master.itemCategories, first),
  )

/** The way down to the chosen category, then the level to choose from: its children, or a leaf and its siblings. */
export const makeSelectCategoriesSelection = () =>
  createAppSelector(
    'makeSelectCategoriesSelection',
    [selectMasterSet, makeSelectSelectedCategoryHierarchy()],
    ({ itemCategories }, hierarchy): CategorySelectionEntry[] => {
      const childrenOf = (id: number) => itemCategories.filter(({ parentId }) => parentId === id)
      const hasChildren = ({ id }: api.ItemCategory) => childrenOf(id).length > 0
      // A chosen leaf drops out here, so its parent ends the path. For Women, Shoes, Boots the
      // path is Women, Shoes, and the level holds the children of Shoes at depth 2.
      const path = hierarchy.filter(hasChildren)
      // With an empty path the level is the categories whose parentId is 0. Sorting in place is
      // harmless to the store because filter has made a new array.
      const level = childrenOf(path.at(-1)?.id ?? 0).sort((a, b) => a.displayOrder - b.displayOrder)
      return [
        ...path.map((category, depth) => ({ category, depth, hasChildren: true })),
        ...level.map((category) => ({ category, depth: path.length, hasChildren: hasChildren(category) })),
      ]
    },
  )

/** One size group with its sizes once either is chosen; until then all groups. */
export const makeSelectSizesSelection = () =>
  createAppSelector(
    'makeSelectSizesSelection',
    [selectMasterSet, selectFilterCriteria],
    ({ itemSizeGroups, itemSizes }, { sizeId: [sizeId], sizeGroupId: [groupId] }): SizesSelection => {
      // A chosen size takes precedence over the group id. With neither, groupId is undefined and
      // matches no group.
      const group = itemSizeGroups.find(({ id, sizeIds }) =>
        sizeId === undefined ? id === groupId : sizeIds.includes(sizeId),
      )
      if (!group) return { sizeGroups: itemSizeGroups, sizes: [] }
      return { sizeGroups: [group], sizes: findByIds(itemSizes, group.sizeIds) }
    },
  )
