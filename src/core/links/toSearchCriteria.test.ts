/*
 * Runs query strings through toSearchCriteria and compares the result with a message built from
 * plain fields, so a field set by mistake fails a row just as a missing one does. The rows pin
 * down which of two keys for one field wins, the separator each key splits on, what text that is
 * no plain decimal turns into, and how facet titles are cut out of their brackets.
 */
import { expect, test } from 'vitest'
import { api } from '@/schema/api'
import { toSearchCriteria } from './toSearchCriteria'

test.each<[string, object]>([
  ['keyword=red+hat&hashtag=retro', { keyword: '#retro' }],
  ['hashtag=retro&keyword=red+hat', { keyword: 'red hat' }],
  ['item_category_ids=1,2,3&categoryIds=4-5', { categoryId: [4, 5] }],
  ['item_brand_ids=1,,3&status=1&status=', { brandId: [1, 0, 3] }],
  [
    'item_size_ids=1,2&item_condition_ids=3,4&shipping_payer_ids=1,2',
    { sizeId: [1, 2], conditionId: [3, 4], shippingPayerId: [1, 2] },
  ],
  [
    'sizeIds=1-2&itemConditions=3-4&itemStatuses=1-2&colorIds=7-8',
    { sizeId: [1, 2], conditionId: [3, 4], status: [1, 2], colorId: [7, 8] },
  ],
  ['shippingTypes=1-2,1&item_size_group_ids=5,6', { shippingType: [1, 2, 1], sizeGroupId: [5, 6] }],
  [
    'sortBy=3&price_min=+500+&maxPrice=900&meetupDistanceLimit=10',
    { sort: 3, minPrice: 500, maxPrice: 900, distance: 10 },
  ],
  ['minPrice=cheap&maxPrice=0x10&brandIds=1,2', { minPrice: 0, maxPrice: 0, brandId: [0] }],
  ['authenticity=lux-LUX,other&authenticity=lux', { authenticity: [1, 1] }],
  ['nationalShippingFeeMax=700', { nationalShippingFee: { max: 700 } }],
  ['nationalShippingFeeMax=700&nationalShippingFeeMin=100', { nationalShippingFee: { min: 100, max: 700 } }],
  [
    'item_custom_facet[Fit]=slim&customFacets[a[b]]=c&customFacets[Fit]=wide&customFacets[]=x&customFacets[Fit]s=y',
    {
      customFacets: [
        { facetTitle: 'Fit', facetValues: ['slim', 'wide'] },
        { facetTitle: 'a[b]', facetValues: ['c'] },
      ],
    },
  ],
  ['Keyword=hat&constructor=1&__proto__=2', {}],
])('%s', (query, fields) => {
  // URLSearchParams decodes first: the plus signs in "price_min=+500+" arrive as spaces, which the
  // number pattern allows, so that row expects 500.
  expect(toSearchCriteria(new URLSearchParams(query))).toEqual(api.SearchCriteria.fromObject(fields))
})
