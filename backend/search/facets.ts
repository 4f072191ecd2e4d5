import { api, type Fields } from '../../src/schema/api.ts'
import { createFilter, shippingTypesOf } from '../items/itemQuery.ts'
import { type ItemRow, isSold } from '../items/items.ts'
import { BRANDS, COLORS, CONDITIONS, nameOf, SIZES } from '../master/attributes.ts'
import { CATEGORIES, categoryPath, childCategories } from '../master/categories.ts'

const { FacetType } = api
const { BOOLEAN_DISPLAY_TYPE, LIST_DISPLAY_TYPE, SEGMENTED_DISPLAY_TYPE } = api.FacetGroup.DisplayType
const { SINGLE_SELECT_TYPE, MULTI_SELECT_TYPE } = api.FacetGroup.SelectType
const { ON_SALE, SOLD_OUT, TRADING } = api.Item.Status

/** In miles. */
export const DISTANCES = [5, 10, 15, 25, 50, 100]

type Filter = Fields<api.SearchCriteria>
type Option = { title: string; filter: Filter }
type Group = Fields<api.FacetGroup> & {
  facetType: api.FacetType
  /** Lifts the group's own filter, so that its other values keep their counts. */
  lifted: Filter
  /** Nothing when the group has no use for these items. */
  options: Option[] | undefined
  isByCount?: boolean
}

const unique = <Value>(values: Value[]) => [...new Set(values)]
const unlessEmpty = (options: Option[]) => (options.length > 0 ? options : undefined)

const list = (facetType: api.FacetType, displayTitle: string) => ({
  facetType,
  displayTitle,
  displayType: LIST_DISPLAY_TYPE,
  selectType: MULTI_SELECT_TYPE,
})

/** The groups in the order of their chips. They depend on words and category only, so a tap moves no chip. */
function groupsFor(candidates: ItemRow[], criteria: api.SearchCriteria, followedIds: number[]): Group[] {
  const within = (categoryIds: number[]) =>
    candidates.filter(createFilter(new api.SearchCriteria({ categoryId: categoryIds })))
  const items = within(criteria.categoryId)
  const departments = criteria.categoryId.filter((id) => childCategories(id).length > 0)

  function ids(
    key: 'categoryId' | 'brandId' | 'sizeId' | 'conditionId' | 'colorId',
    names: typeof BRANDS,
    rows = items,
  ) {
    const found = unique([...rows.map((item) => item[key]), ...criteria[key]]).sort((a, b) => a - b)
    const options = found.map((id) => ({ title: nameOf(names, id), filter: { [key]: [id] } }))
    return { lifted: { [key]: null }, options: unlessEmpty(options.filter(({ title }) => title)) }
  }

  const toggle = (facetType: api.FacetType, title: string, filter: Filter, isOffered: boolean): Group => ({
    facetType,
    displayTitle: title,
    displayType: BOOLEAN_DISPLAY_TYPE,
    selectType: SINGLE_SELECT_TYPE,
    lifted: {},
    options: isOffered ? [{ title, filter }] : undefined,
  })

  function attribute(facetTitle: string): Group {
    const chosen = criteria.customFacets.find((facet) => facet.facetTitle === facetTitle)
    const values = unique([
      ...items.flatMap(({ attributes }) =>
        Object.entries(attributes).flatMap(([title, value]) => (title === facetTitle ? value : [])),
      ),
      ...(chosen?.facetValues ?? []),
    ])
    return {
      ...list(FacetType.SKU_METADATA, facetTitle),
      lifted: { customFacets: criteria.customFacets.filter((facet) => facet !== chosen) },
      options: values
        .sort((a, b) => a.localeCompare(b, 'en', { numeric: true }))
        .map((title) => ({
          title,
          filter: { customFacets: [new api.CustomFacet({ facetTitle, facetValues: [title] })] },
        })),
    }
  }

  const attributeNames = unique([
    ...items.flatMap(({ attributes }) => Object.keys(attributes)),
    ...criteria.customFacets.map(({ facetTitle }) => facetTitle),
  ])
  const hashtags = unique([...items.flatMap((item) => item.hashtags), ...criteria.hashtags])
  const { LOCAL_DELIVERY } = api.ShippingType

  return [
    {
      facetType: FacetType.ITEM_STATUS,
      displayTitle: 'Status',
      displayType: SEGMENTED_DISPLAY_TYPE,
      selectType: SINGLE_SELECT_TYPE,
      lifted: { status: null },
      options: [
        { title: 'For sale', filter: { status: [ON_SALE] } },
        { title: 'Sold', filter: { status: [SOLD_OUT, TRADING] } },
      ],
    },
    { ...list(FacetType.SIZE_IDS, 'Size'), ...ids('sizeId', SIZES) },
    toggle(FacetType.SHIPPING_PAYER, 'Free shipping', { shippingPayerId: [api.ShippingPayer.Id.SELLER] }, true),
    {
      ...list(FacetType.CATEGORY_IDS, 'Category'),
      ...ids('categoryId', CATEGORIES, within(departments)),
      isByCount: true,
    },
    { ...list(FacetType.BRAND_IDS, 'Brand'), ...ids('brandId', BRANDS), isByCount: true },
    { ...list(FacetType.CONDITION_IDS, 'Condition'), ...ids('conditionId', CONDITIONS) },
    { ...list(FacetType.ITEM_COLORS, 'Color'), ...ids('colorId', COLORS), isByCount: true },
    ...attributeNames.map(attribute),
    {
      ...list(FacetType.DISTANCE, 'Meetup'),
      selectType: SINGLE_SELECT_TYPE,
      lifted: { distance: null },
      options: DISTANCES.map((distance) => ({ title: `${distance} mi`, filter: { distance } })),
    },
    toggle(
      FacetType.LOCAL_DELIVERY_ELIGIBILITY,
      'Local delivery',
      { shippingType: [LOCAL_DELIVERY] },
      criteria.shippingType.length > 0 || items.some((item) => shippingTypesOf(item).includes(LOCAL_DELIVERY)),
    ),
    toggle(
      FacetType.WITH_COUPON_ONLY,
      'With coupon',
      { withCouponOnly: true },
      criteria.withCouponOnly || items.some((item) => item.couponId !== null && !isSold(item)),
    ),
    toggle(
      FacetType.AUTHENTICITY,
      'Authenticated',
      { authenticity: [api.Authenticity.LUX] },
      criteria.authenticity.length > 0 || items.some((item) => item.isAuthenticated),
    ),
    // The app fills this list itself, with the people whom the user follows.
    {
      ...list(FacetType.SELLER_IDS, 'Sellers'),
      lifted: {},
      options: followedIds.length > 0 || criteria.sellerId.length > 0 ? [] : undefined,
    },
    {
      ...list(FacetType.HASHTAG, 'Hashtags'),
      lifted: { hashtags: null },
      options: unlessEmpty(
        hashtags
          .filter((title) => `#${title}` !== criteria.keyword.trim().toLowerCase())
          .map((title) => ({ title, filter: { hashtags: [title] } })),
      ),
      isByCount: true,
    },
  ]
}

/** A kind that is chosen beside its department narrows the department. */
export function withNarrowestCategories(criteria: api.SearchCriteria) {
  const ancestors = new Set(criteria.categoryId.flatMap((id) => categoryPath(id).map(({ parentId }) => parentId)))
  return new api.SearchCriteria({
    ...criteria,
    categoryId: criteria.categoryId.filter((id) => !ancestors.has(id)),
  })
}

type FacetOptions = { types: api.FacetType[]; zipCode?: string; followedIds?: number[] }

/** `candidates` are the items before any filter. A count is what choosing that value alone in its group would find. */
export function facetGroupsOf(candidates: ItemRow[], criteria: api.SearchCriteria, options: FacetOptions) {
  const { types, zipCode, followedIds = [] } = options
  const passing = (items: ItemRow[], filter: Filter) => {
    const narrowed = withNarrowestCategories(new api.SearchCriteria(filter))
    return items.filter(createFilter(narrowed, { zipCode }))
  }

  return groupsFor(candidates, criteria, followedIds).flatMap(({ lifted, options, isByCount, ...group }) => {
    if (!options || !types.includes(group.facetType)) return []
    const matching = passing(candidates, { ...criteria, ...lifted })
    const facets = options.map(
      ({ title, filter }) =>
        new api.SearchFacet({
          title,
          popularity: passing(matching, filter).length,
          criteria: new api.SearchCriteria(filter),
        }),
    )
    if (isByCount) facets.sort((a, b) => b.popularity - a.popularity)
    const systemName = group.displayTitle?.toLowerCase().replaceAll(' ', '_')
    return [new api.FacetGroup({ ...group, systemName, facets })]
  })
}
