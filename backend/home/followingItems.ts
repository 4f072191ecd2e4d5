import { api, type Fields } from '../../src/schema/api.ts'
import { paginate } from '../frame/paging.ts'
import type { Viewer } from '../frame/routing.ts'
import { itemList } from '../items/dataSet.ts'
import { queryItems } from '../items/itemQuery.ts'
import { facetGroupsOf } from '../search/facets.ts'
import { findMatches } from '../search/searchItems.ts'
import { followedUserIds } from '../users/users.ts'

const { FacetType } = api

const MAX_PAGE_SIZE = 100
const DEFAULT_CRITERIA = { status: [api.Item.Status.ON_SALE], sort: api.SearchCriteria.Sort.NEWEST }
const FACETS = [
  FacetType.ITEM_STATUS,
  FacetType.SIZE_IDS,
  FacetType.SHIPPING_PAYER,
  FacetType.CATEGORY_IDS,
  FacetType.BRAND_IDS,
  FacetType.CONDITION_IDS,
  FacetType.WITH_COUPON_ONLY,
  FacetType.SELLER_IDS,
  FacetType.HASHTAG,
]

/** The items of the sellers whom the viewer follows, filtered like a search. */
export function followingItems(viewer: Viewer, request: api.FollowingItemsRequest): Fields<api.FollowingItemsResponse> {
  const { db, userId } = viewer
  const followedIds = followedUserIds(db, userId)
  const isFollowed = ({ sellerId }: { sellerId: number }) => followedIds.includes(sellerId)
  const criteria = new api.SearchCriteria(request.useDefaultSearchCriteria ? DEFAULT_CRITERIA : { ...request.criteria })

  const { rows, next } = paginate(db, {
    list: 'following items',
    token: request.startKey,
    size: request.limit > 0 ? Math.min(request.limit, MAX_PAGE_SIZE) : undefined,
    filter: criteria.toJSON(),
    rows: (filter) => findMatches(db, api.SearchCriteria.fromObject(filter)).filter(isFollowed),
    keyOf: ({ sortKey }) => sortKey,
  })
  const page = { ...itemList(viewer, rows), nextKey: next || '0' }
  if (request.startKey) return page

  const candidates = queryItems(db, {}).filter(isFollowed)
  const facetGroups = candidates.length > 0 ? facetGroupsOf(candidates, criteria, { types: FACETS, followedIds }) : []
  return { ...page, criteria, facetGroups }
}
