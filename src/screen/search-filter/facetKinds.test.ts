/*
 * Checks which reset action, if any, a facet group offers for given criteria.
 */
import { expect, test } from 'vitest'
import { searchActions } from '@/core/search/state/searchSlice'
import { api, type Fields } from '@/schema/api'
import { facetResetOf } from './facetKinds'

const { SIZE_IDS, SKU_METADATA, DISTANCE, ITEM_STATUS } = api.FacetType
const id = 'search'
const custom = (facetTitle: string) => ({ customFacets: [new api.CustomFacet({ facetTitle, facetValues: ['64'] })] })

// The cases without a reset cover a size group held without a size, a distance of 0, a custom
// facet with another title, and a type that has no reset at all.
test.each<[api.FacetType, Fields<api.SearchCriteria>, unknown]>([
  [SIZE_IDS, { sizeGroupId: [1] }, undefined],
  [SIZE_IDS, { sizeId: [1] }, searchActions.resetSize(id)],
  [DISTANCE, { distance: 0 }, undefined],
  [SKU_METADATA, custom('Carrier'), undefined],
  [SKU_METADATA, custom('Storage'), searchActions.resetCustomFacet({ id, facetTitle: 'Storage' })],
  [ITEM_STATUS, { status: [api.Item.Status.ON_SALE] }, undefined],
])('a group of type %i resets only what is its own in %j', (facetType, held, reset) => {
  // The same "Storage" facet is used in all cases, but only the SKU_METADATA branch reads it, to
  // learn the group's title.
  const facets = [new api.SearchFacet({ criteria: new api.SearchCriteria(custom('Storage')) })]
  expect(facetResetOf(id, new api.FacetGroup({ facetType, facets }), new api.SearchCriteria(held))).toEqual(reset)
})
