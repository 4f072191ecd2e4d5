import { api } from '../../src/schema/api.ts'
import { badInput } from '../frame/refusal.ts'
import { type Call, type Feature, route, routeWithBody } from '../frame/routing.ts'
import { itemList } from '../items/dataSet.ts'
import { queryItems } from '../items/itemQuery.ts'
import { recentlyViewedItems, viewIdOf } from '../items/views.ts'
import { childCategories } from '../master/categories.ts'
import { composePage } from './composePage.ts'
import { followingItems } from './followingItems.ts'
import { meetupItems } from './meetupItems.ts'
import { FOR_YOU_SECTIONS, sellSectionsFor } from './pages.ts'
import { recommendedItems } from './recommendedItems.ts'
import { tabsFor } from './tabs.ts'
import { mostVariedFirst } from './taste.ts'

const { BUY, FOR_YOU, SELL } = api.HomeTab
const THUMBNAILS = 4
const MAX_HISTORY_PAGE = 100

function forYouPage(call: Call, start: string | null) {
  const { section, next } = recommendedItems(call, start)
  const priceDropsSince = Number(call.query.get('price_drops_since_seconds')) || undefined
  return { ...composePage(call, start ? [section] : [...FOR_YOU_SECTIONS, section], { priceDropsSince }), next }
}

export const homeFeature: Feature = {
  routes: [
    route('GET /v1/home/tabs', api.GetHomeTabsResponse, (call) => ({ tabs: tabsFor(call) })),

    route('GET /v1/home', api.HomeResponse, (call) => {
      const tab = Number(call.query.get('tab'))
      if (tab === SELL) return composePage(call, sellSectionsFor(call))
      if (tab === FOR_YOU || tab === BUY) return forYouPage(call, null)
      throw badInput('This tab has no page.')
    }),

    route('GET /v1/home/recommended_items', api.HomeResponse, (call) => forYouPage(call, call.query.get('start'))),

    routeWithBody('POST /v1/home/meetup', api.HomeMeetupRequest, api.HomeMeetupResponse, meetupItems),

    routeWithBody('POST /v1/me/following_items', api.FollowingItemsRequest, api.FollowingItemsResponse, followingItems),

    route('GET /v1/home/browse', api.HomeBrowseResponse, ({ db, query, url }) => ({
      categories: childCategories(Number(query.get('categoryId'))).map(({ id }) => {
        const items = queryItems(db, { categoryId: [id] })
        const shown = mostVariedFirst(items).slice(0, THUMBNAILS)
        return new api.HomeBrowseCategory({
          categoryId: id,
          thumbnailUrls: shown.flatMap(({ photos }) => photos.slice(0, 1)).map(url),
        })
      }),
    })),

    routeWithBody(
      'POST /v1/recently_viewed/items',
      api.RecentlyViewedRequest,
      api.RecentlyViewedResponse,
      (call, { status, limit, pageId }) => {
        const { db, userId } = call
        const size = limit > 0 ? Math.min(limit, MAX_HISTORY_PAGE) : MAX_HISTORY_PAGE
        const rest = recentlyViewedItems(db, userId)
          .filter((item) => status.length === 0 || status.includes(item.status))
          .filter((item) => !pageId || viewIdOf(db, userId, item.id) <= pageId)
        const { itemIds, dataSet } = itemList(call, rest.slice(0, size))
        const next = rest[size]
        return { itemIds, dataset: dataSet, nextPageId: next ? viewIdOf(db, userId, next.id) : 0 }
      },
    ),
  ],
}
