import { expect, test } from 'vitest'
import { api, type Fields } from '@/schema/api'
import { summarizeCriteria } from './summarizeCriteria'

const { ON_SALE, SOLD_OUT, TRADING } = api.Item.Status

const master = new api.MasterSet({
  itemCategories: [
    { id: 1, name: 'Women' },
    { id: 2, name: 'Men' },
    { id: 11, name: 'Shoes', parentId: 1 },
    { id: 21, name: 'Shirts', parentId: 2 },
  ].map((fields) => new api.ItemCategory(fields)),
  itemBrands: ['A', 'B'].map((name, index) => new api.ItemBrand({ id: index + 1, name })),
  itemSizes: [new api.ItemSize({ id: 1, name: 'XL' })],
  itemConditions: [new api.ItemCondition({ id: 1, name: 'New' })],
  itemColors: [new api.ItemColor({ id: 1, name: 'Red' })],
})

const summarize = (fields: Fields<api.SearchCriteria>) =>
  summarizeCriteria(new api.SearchCriteria(fields), master, (cents) => `${cents}¢`)

test('every kind of filter is named in its place; without a keyword the last category and brand are the title', () => {
  const summary = summarize({
    shippingType: [api.ShippingType.LOCAL_DELIVERY],
    status: [ON_SALE, SOLD_OUT, TRADING],
    shippingPayerId: [api.ShippingPayer.Id.SELLER],
    colorId: [1],
    conditionId: [1],
    minPrice: 100,
    maxPrice: 900,
    sizeId: [1],
    distance: 5,
    categoryId: [11, 21],
    brandId: [1, 2],
    authenticity: [api.Authenticity.LUX],
  })
  expect(summary.title).toBe('Shirts, B')
  expect(summary.subtitle).toBe(
    'Authenticated, A, B, Women > Shoes, Men > Shirts, Within 5 mi, XL, 100¢ - 900¢, New, Red, Free shipping, For sale, Sold, Local delivery',
  )
  expect(summary.accessibilityLabel).toBe(summary.subtitle.replaceAll(' > ', ' '))
})

test.each<[Fields<api.SearchCriteria>, string, string]>([
  [{ keyword: 'boots', maxPrice: 5000 }, 'boots', 'Up to 5000¢'],
  [{ keyword: 'boots', minPrice: 5000 }, 'boots', 'From 5000¢'],
  [{ status: [TRADING], brandId: [9], categoryId: [9] }, 'All items', 'No filters'],
  [
    { customFacets: [new api.CustomFacet({ facetTitle: 'Storage', facetValues: ['128 GB', '256 GB'] })] },
    'All items',
    '128 GB, 256 GB',
  ],
  [{ sellerId: [7], withCouponOnly: true, hashtags: ['vintage'] }, 'All items', '1 seller, Has a coupon, #vintage'],
  [{ categoryId: [11, 9] }, 'All items', 'Women > Shoes'],
])('%j', (fields, title, subtitle) => {
  expect(summarize(fields)).toMatchObject({ title, subtitle })
})
