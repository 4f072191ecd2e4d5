/*
 * Looks up master data by id for the screens. Plain functions work on a list that the caller
 * already has; the makeSelect functions wrap the same lookups into selectors that read the list
 * from the store and the id from their second argument. An unknown id gives undefined, or is left
 * out where a list is returned.
 */
import { createAppSelector } from '@/core/store/createAppSelector'
import type { AppState } from '@/core/store/types'
import type { api } from '@/schema/api'
import { binarySearch } from '@/util/binarySearch'
import { isNotNil } from '@/util/values'

type PickList<Element> = (masterSet: api.MasterSet) => Element[]

const selectCategories = (state: AppState) => state.entity.masterSet.itemCategories
const selectSizeGroups = (state: AppState) => state.entity.masterSet.itemSizeGroups
const selectId = (_: AppState, { id }: { id: number }) => id

/**
 * The list has to be sorted by id. In an unsorted one, a binary search can miss an element that is
 * there.
 */
const findById = <Element extends { id: number }>(list: Element[], id: number) => binarySearch(list, 'id', id)

/** In the order of the ids, without those that the list lacks. */
export const findByIds = <Element extends { id: number }>(list: Element[], ids: readonly number[]) =>
  ids.map((id) => findById(list, id)).filter(isNotNil)

/**
 * An empty name turns into an empty array, which flatMap drops, so the result can be shorter than
 * the list of ids.
 */
export const namesOf = (list: { id: number; name: string }[], ids: readonly number[]) =>
  findByIds(list, ids).flatMap(({ name }) => name || [])

/**
 * The list is chosen once for each kind of element; the function given back makes a new selector
 * at each call, so two users with different ids need not share one.
 */
function withId<Element extends { id: number }>(pick: PickList<Element>) {
  const selectList = (state: AppState) => pick(state.entity.masterSet)
  return () => createAppSelector('makeSelectMasterElementWithId', [selectList, selectId], findById<Element>)
}

/** Root first. The walk also ends where parent links run in a circle. */
export function hierarchyOf(categories: api.ItemCategory[], id: number) {
  const hierarchy: api.ItemCategory[] = []
  let category = findById(categories, id)
  // A root's parent id finds no category, which ends the walk. Without the second condition, two
  // categories that name each other as parent would keep it going forever.
  while (category && !hierarchy.includes(category)) {
    hierarchy.unshift(category)
    category = findById(categories, category.parentId)
  }
  return hierarchy
}

export const makeSelectItemCategoryWithId = withId((set) => set.itemCategories)
export const makeSelectItemBrandWithId = withId((set) => set.itemBrands)
export const makeSelectItemConditionWithId = withId((set) => set.itemConditions)
export const makeSelectItemColorWithId = withId((set) => set.itemColors)
export const makeSelectItemSizeWithId = withId((set) => set.itemSizes)
export const makeSelectShippingFromAreasWithId = withId((set) => set.shippingFromAreas)

export const makeSelectItemCategoryHierarchyWithId = () =>
  createAppSelector('makeSelectItemCategoryHierarchyWithId', [selectCategories, selectId], hierarchyOf)

/**
 * Direct children only, in the order of the list. The whole list is filtered because it is
 * searched by parent here, not by id. Without children the result is an empty array.
 */
export const makeSelectItemCategoriesWithParentId = () =>
  createAppSelector(
    'makeSelectItemCategoriesWithParentId',
    [selectCategories, (_: AppState, { parentId }: { parentId: number }) => parentId],
    (categories, parentId) => categories.filter((category) => category.parentId === parentId),
  )

/**
 * The second input gives the category itself, not its id. An unknown category ends in undefined
 * before its size group is read, and so does a group id that the list lacks.
 */
export const makeSelectSizeGroupWithCategoryId = () =>
  createAppSelector(
    'makeSelectSizeGroupWithCategoryId',
    [
      selectSizeGroups,
      (state: AppState, { categoryId }: { categoryId: number }) => findById(selectCategories(state), categoryId),
    ],
    (groups, category) => category && findById(groups, category.sizeGroupId),
  )
