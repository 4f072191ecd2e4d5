/*
 * Turns the key and value pairs of a link's query into one search criteria message. A key with a
 * title in brackets goes to the custom facets, any other is looked up among the readers. They all
 * change the same message in the order of the query, so the later of two keys for one field wins,
 * while authenticity and facet values add up.
 */
import { api } from '@/schema/api'

type Reader = (criteria: api.SearchCriteria, value: string) => void

/**
 * The greedy group runs to the last bracket, so "customFacets[a[b]]" gives "a[b]". An empty title,
 * or text after the bracket, does not match.
 */
const CUSTOM_FACET_KEY = /^(?:item_custom_facet|customFacets)\[(.+)\]$/s
/**
 * Number alone would take "0x10" as 16 and "1e3" as 1000; both fail this pattern and become 0.
 */
const DECIMAL = /^\s*[+-]?(\d+\.?\d*|\.\d+)\s*$/
const DASH_OR_COMMA = /[-,]/

const toNumber = (text: string) => (DECIMAL.test(text) ? Math.trunc(Number(text)) : 0)

const number =
  (field: 'sort' | 'minPrice' | 'maxPrice' | 'distance'): Reader =>
  (criteria, value) =>
    Object.assign(criteria, { [field]: toNumber(value) })

/**
 * An empty value gives an empty list, so a later "status=" clears "status=1". An empty piece still
 * counts: "1,,3" becomes [1, 0, 3].
 */
const list =
  (field: keyof api.SearchCriteria, separator: string | RegExp): Reader =>
  (criteria, value) =>
    Object.assign(criteria, { [field]: value ? value.split(separator).map(toNumber) : [] })

const shippingFee =
  (bound: 'min' | 'max'): Reader =>
  (criteria, value) => {
    // The bounds come under separate keys in either order: the first creates the object, the
    // second must keep it.
    criteria.nationalShippingFee ??= new api.MinMaxConstraint()
    criteria.nationalShippingFee[bound] = toNumber(value)
  }

/**
 * A Map finds only its own keys; looked up in a plain object, "constructor" would yield an
 * inherited function.
 */
const readers = new Map(
  Object.entries<Reader>({
    keyword: (criteria, value) => Object.assign(criteria, { keyword: value }),
    hashtag: (criteria, value) => Object.assign(criteria, { keyword: `#${value}` }),
    sort: number('sort'),
    sortBy: number('sort'),
    item_category_ids: list('categoryId', ','),
    categoryIds: list('categoryId', '-'),
    item_brand_ids: list('brandId', ','),
    brandIds: list('brandId', '-'),
    item_size_ids: list('sizeId', ','),
    sizeIds: list('sizeId', '-'),
    item_condition_ids: list('conditionId', ','),
    itemConditions: list('conditionId', '-'),
    shipping_payer_ids: list('shippingPayerId', ','),
    shippingPayerIds: list('shippingPayerId', '-'),
    colorIds: list('colorId', '-'),
    status: list('status', ','),
    itemStatuses: list('status', '-'),
    price_min: number('minPrice'),
    minPrice: number('minPrice'),
    price_max: number('maxPrice'),
    maxPrice: number('maxPrice'),
    authenticity: addAuthenticity,
    shippingTypes: list('shippingType', DASH_OR_COMMA),
    item_size_group_ids: list('sizeGroupId', ','),
    nationalShippingFeeMin: shippingFee('min'),
    nationalShippingFeeMax: shippingFee('max'),
    meetupDistanceLimit: number('distance'),
  }),
)

function addAuthenticity(criteria: api.SearchCriteria, value: string) {
  const added = value.split(DASH_OR_COMMA).flatMap((piece) => (piece === 'lux' ? [api.Authenticity.LUX] : []))
  criteria.authenticity = [...criteria.authenticity, ...added]
}

function addCustomFacet(criteria: api.SearchCriteria, facetTitle: string, value: string) {
  const facet = criteria.customFacets.find((known) => known.facetTitle === facetTitle)
  if (facet) facet.facetValues = [...facet.facetValues, value]
  else criteria.customFacets = [...criteria.customFacets, new api.CustomFacet({ facetTitle, facetValues: [value] })]
}

/** The search that a link's query describes. Unknown keys are ignored; what is no number reads as 0. */
export function toSearchCriteria(query: Iterable<[string, string]>) {
  const criteria = new api.SearchCriteria()
  for (const [key, value] of query) {
    const facetTitle = CUSTOM_FACET_KEY.exec(key)?.[1]
    if (facetTitle) addCustomFacet(criteria, facetTitle, value)
    else readers.get(key)?.(criteria, value)
  }
  return criteria
}
