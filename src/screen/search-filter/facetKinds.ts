/*
 * Maps each kind of search facet to the store actions that toggle or reset it, and to the subtitle
 * its values need. The functions here only build actions and leave dispatching to the caller;
 * undefined means there is nothing to do. Most kinds are handled by lookup tables, while custom
 * facets need a branch of their own for resetting because they share one type and differ by title.
 */
import type { UnknownAction } from '@reduxjs/toolkit'
import { hierarchyOf } from '@/core/master/masterSelectors'
import { type CriteriaKey, type SwitchFacet, usesFilter } from '@/core/search/criteria'
import { searchActions as actions } from '@/core/search/state/searchSlice'
import { api } from '@/schema/api'

const { FacetType } = api

/**
 * The facet types that the tables below must account for. A type added to the enum lands here
 * unless excluded, and then fails to compile until it has its entries.
 */
type ListFacet = Exclude<api.FacetType, SwitchFacet | api.FacetType.ITEM_STATUS | api.FacetType.UNKNOWN_FACET>

/** Toggles the first value of its kind that a facet's criteria hold, if they hold one. */
type Toggle = (id: string, criteria: api.SearchCriteria) => UnknownAction | undefined

/**
 * Tests for undefined, not falsiness, so a first value of 0 still gives an action: [5, 9] toggles
 * 5, [0] toggles 0 and [] gives undefined.
 */
const withFirst = <Value>([value]: Value[], toAction: (value: Value) => UnknownAction) =>
  value === undefined ? undefined : toAction(value)

/**
 * The Partial type makes callers handle a missing entry, while "satisfies" still demands one for
 * each list facet except distance and sellers.
 */
export const FACET_TOGGLES: Partial<Record<api.FacetType, Toggle>> = {
  [FacetType.CATEGORY_IDS]: (id, of) =>
    withFirst(of.categoryId, (categoryId) => actions.toggleCategory({ id, categoryId })),
  [FacetType.BRAND_IDS]: (id, of) => withFirst(of.brandId, (brandId) => actions.toggleBrand({ id, brandId })),
  [FacetType.SIZE_IDS]: (id, of) => withFirst(of.sizeId, (sizeId) => actions.toggleSize({ id, sizeId })),
  [FacetType.CONDITION_IDS]: (id, of) =>
    withFirst(of.conditionId, (conditionId) => actions.toggleCondition({ id, conditionId })),
  [FacetType.ITEM_COLORS]: (id, of) => withFirst(of.colorId, (colorId) => actions.toggleColor({ id, colorId })),
  [FacetType.SKU_METADATA]: (id, of) => withFirst(of.customFacets, (facet) => actions.toggleCustomFacet({ id, facet })),
  [FacetType.HASHTAG]: (id, of) => withFirst(of.hashtags, (hashtag) => actions.toggleHashtag({ id, hashtag })),
} satisfies Record<Exclude<ListFacet, api.FacetType.DISTANCE | api.FacetType.SELLER_IDS>, Toggle>

/**
 * Pairs the criteria field that shows whether the filter is in use with the action that clears it.
 */
type Reset = [CriteriaKey, (id: string) => UnknownAction]

const RESETS: Partial<Record<api.FacetType, Reset>> = {
  [FacetType.CATEGORY_IDS]: ['categoryId', actions.resetCategory],
  [FacetType.BRAND_IDS]: ['brandId', actions.resetBrand],
  [FacetType.SIZE_IDS]: ['sizeId', actions.resetSize],
  [FacetType.CONDITION_IDS]: ['conditionId', actions.resetCondition],
  [FacetType.ITEM_COLORS]: ['colorId', actions.resetColor],
  [FacetType.HASHTAG]: ['hashtags', actions.resetHashtag],
  [FacetType.DISTANCE]: ['distance', actions.resetDistanceLimit],
  [FacetType.SELLER_IDS]: ['sellerId', (id) => actions.clearSellerFilter({ id })],
} satisfies Record<Exclude<ListFacet, api.FacetType.SKU_METADATA>, Reset>

/** What clears a group's filter; nothing while there is nothing to clear. */
export function facetResetOf(id: string, group: api.FacetGroup, held: api.SearchCriteria) {
  if (group.facetType === FacetType.SKU_METADATA) {
    // The group's title is read from its first facet. In an empty group it is undefined, which
    // matches no held facet that has a title.
    const title = group.facets[0]?.criteria?.customFacets[0]?.facetTitle
    // A held facet with an empty value list doesn't count, so it gives no reset.
    const facet = held.customFacets.find(
      ({ facetTitle, facetValues }) => facetTitle === title && facetValues.length > 0,
    )
    return facet && actions.resetCustomFacet({ id, facetTitle: facet.facetTitle })
  }
  // The empty array stands in for a type without an entry, leaving key undefined and the result
  // undefined too.
  const [key, reset] = RESETS[group.facetType] ?? []
  return key && usesFilter(held, key) ? reset?.(id) : undefined
}

/** Tells values of the same name apart: a category by its path, a size by its group. */
export function facetSubtitleOf(facetType: api.FacetType, criteria: api.SearchCriteria, master: api.MasterSet) {
  if (facetType === FacetType.CATEGORY_IDS) {
    // Gives "Women > Shoes" for the eye and "Women Shoes" for screen readers, which would
    // otherwise read out the separator. An empty path gives no subtitle.
    const path = hierarchyOf(master.itemCategories, criteria.categoryId[0] ?? 0).map(({ name }) => name)
    return path.length > 0 ? { label: path.join(' > '), accessibilityLabel: path.join(' ') } : undefined
  }
  if (facetType !== FacetType.SIZE_IDS) return undefined
  // Finds the group that lists the facet's first size: size 12 gets the name of a group whose
  // sizeIds are [11, 12]. If no group lists it, there is no subtitle.
  const group = master.itemSizeGroups.find(({ sizeIds }) => sizeIds.includes(criteria.sizeId[0] ?? 0))
  return group && { label: group.name }
}
