import type { UnknownAction } from '@reduxjs/toolkit'
import { expect, test } from 'vitest'
import { configureCopyOnWrite } from '@/app/configureCopyOnWrite'
import { api } from '@/schema/api'
import { countFilters, isCriteriaEqual } from '../criteria'
import { searchActions as actions, searchSlice } from './searchSlice'
import { initialSearchResult, initialSearchState } from './searchState'

configureCopyOnWrite()

const id = 'search'
const criteriaOf = (fields: object) => api.SearchCriteria.fromObject(fields)
const storage = (...facetValues: string[]) => ({ facetTitle: 'Storage', facetValues })
const facet = (...values: string[]) => ({ id, facet: new api.CustomFacet(storage(...values)) })

function after(fields: object, action: UnknownAction, applied: object[] = []) {
  const appliedFilters = applied.map((filter) => new api.AutoAppliedFilter({ searchCriteria: criteriaOf(filter) }))
  const results = { [id]: { ...initialSearchResult(), criteria: criteriaOf(fields), appliedFilters } }
  return searchSlice.reducer({ ...initialSearchState(), results }, action).results[id]
}

const category = (sizeGroupId: number, presetSizeIds: number[] = []) =>
  actions.updateCategory({ id, category: { id: 7, sizeGroupId }, presetSizeIds })

test.each<[string, object, UnknownAction, object]>([
  ['a category brings its size group', { sizeId: [1] }, category(2), { categoryId: [7], sizeGroupId: [2] }],
  ['or the usual sizes', { sizeGroupId: [1] }, category(2, [201]), { categoryId: [7], sizeId: [201] }],
  ['or no sizes', { categoryId: [1], sizeId: [1], sizeGroupId: [1] }, category(0), { categoryId: [7] }],
  ['a size replaces its group', { sizeGroupId: [2] }, actions.toggleSize({ id, sizeId: 201 }), { sizeId: [201] }],
  ['a second brand', { brandId: [1] }, actions.toggleBrand({ id, brandId: 2 }), { brandId: [1, 2] }],
  ['free shipping on', { shippingPayerId: [1] }, actions.toggleShippingFree(id), { shippingPayerId: [2] }],
  ['free shipping off', { shippingPayerId: [2] }, actions.toggleShippingFree(id), {}],
  [
    'a further value',
    { customFacets: [storage('a')] },
    actions.toggleCustomFacet(facet('b')),
    { customFacets: [storage('a', 'b')] },
  ],
  ['the last value', { customFacets: [storage('a')] }, actions.toggleCustomFacet(facet('a')), {}],
  ['one bound', { minPrice: 5, maxPrice: 9 }, actions.updatePrices({ id, minPrice: 0 }), { minPrice: 0, maxPrice: 9 }],
  [
    'a reset keeps words, sort, distance and sellers',
    { keyword: 'x', sort: 2, distance: 5, sellerId: [1], brandId: [1], maxPrice: 9, withCouponOnly: true, status: [1] },
    actions.resetCriteriaFilters(id),
    { keyword: 'x', sort: 2, distance: 5, sellerId: [1] },
  ],
])('%s', (_, before, action, expected) => {
  const result = after(before, action)
  expect(result?.criteria?.toJSON()).toEqual(criteriaOf(expected).toJSON())
  expect(result?.criteriaVersion).toBe(1)
})

test('an edit that changes nothing asks for no search', () => {
  expect(after({}, actions.updatePrices({ id, maxPrice: 0 }))?.criteriaVersion).toBe(0)
  expect(after({ customFacets: [storage('a')] }, actions.toggleCustomFacet(facet()))?.criteriaVersion).toBe(0)
})

test.each<[UnknownAction, number]>([
  [actions.toggleColor({ id, colorId: 6 }), 1],
  [actions.toggleColor({ id, colorId: 1 }), 2],
  [actions.resetColor(id), 1],
  [actions.resetSize(id), 2],
  [actions.resetCriteriaFilters(id), 0],
])('the backend’s own filters go with their value (%j)', (action, left) => {
  const result = after({ colorId: [6, 1], brandId: [3] }, action, [{ colorId: [6] }, { brandId: [3] }])
  expect(result?.appliedFilters).toHaveLength(left)
})

test.each([
  [{ brandId: [1, 2, 2] }, { brandId: [2, 1] }, true],
  [{ minPrice: 0, hashtags: ['a'], withCouponOnly: true }, {}, true],
  [{ customFacets: [storage('a', 'b')] }, { customFacets: [storage('b', 'a')] }, true],
  [{ customFacets: [storage('a')] }, { customFacets: [storage('b')] }, false],
  [{ brandId: [1] }, { brandId: [1, 2] }, false],
  [{ distance: 5 }, {}, false],
])('%j is the same search as %j: %s', (a, b, isSame) => {
  expect(isCriteriaEqual(criteriaOf(a), criteriaOf(b))).toBe(isSame)
})

test('both prices are one filter, and so are sizes and their group', () => {
  expect(
    countFilters(criteriaOf({ keyword: 'x', minPrice: 1, maxPrice: 2, sizeId: [1], sizeGroupId: [1], distance: 5 })),
  ).toBe(2)
})
