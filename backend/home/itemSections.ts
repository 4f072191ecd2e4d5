import { api, type Fields } from '../../src/schema/api.ts'
import { DAY, now } from '../frame/time.ts'
import { queryItems } from '../items/itemQuery.ts'
import { recentlyViewedItems } from '../items/views.ts'
import { likedItems } from '../likes/likes.ts'
import { categoryPath, childCategories } from '../master/categories.ts'
import type { Section } from './composePage.ts'
import { favoriteGroupIds, groupOf, mostVariedFirst, ON_SALE, offeredItems } from './taste.ts'

const { Sort } = api.SearchCriteria
const { Style, Type } = api.HomeItemListContent
const RAIL_LENGTH = 12
const NEW_ARRIVALS = 9

const onSale = (fields: Fields<api.SearchCriteria>) => new api.SearchCriteria({ status: ON_SALE, ...fields })

export const pickedForYou: Section = (page) => {
  const categoryId = favoriteGroupIds(page)
  const criteria = onSale({ categoryId, sort: Sort.LIKES })
  const likedIds = new Set(likedItems(page.db, page.userId).map(({ id }) => id))
  const unliked = offeredItems(page, criteria).filter(({ id }) => !likedIds.has(id))
  const title = categoryId.length > 0 ? 'Picked for you' : 'Popular right now'
  page.addItemList('picked', mostVariedFirst(unliked).slice(0, RAIL_LENGTH), { title, type: Type.SEARCH, criteria })
}

export const becauseYouLiked: Section = (page) => {
  const liked = likedItems(page.db, page.userId).find((item) => childCategories(groupOf(item)?.id ?? 0).length > 1)
  const group = liked && groupOf(liked)
  if (!liked || !group) return
  const criteria = onSale({ categoryId: [group.id] })
  const others = offeredItems(page, criteria).filter(({ id }) => id !== liked.id)
  const title = `Because you liked ${categoryPath(liked.categoryId).at(-1)?.name.toLowerCase()}`
  page.addItemList('because-you-liked', mostVariedFirst(others).slice(0, RAIL_LENGTH), {
    title,
    type: Type.SEARCH,
    criteria,
  })
}

export const likedRail: Section = ({ db, userId, addItemList }) =>
  addItemList('likes', likedItems(db, userId).slice(0, RAIL_LENGTH), { title: 'Your likes', type: Type.MY_LIKES })

export const recentlyViewedRail: Section = ({ db, userId, addItemList }) =>
  addItemList('recently-viewed', recentlyViewedItems(db, userId).slice(0, RAIL_LENGTH), {
    title: 'Recently viewed',
    type: Type.RECENT_VIEW_SERVER,
  })

export const priceDrops: Section = (page) => {
  const criteria = onSale({ priceDropOnly: true })
  const dropped = offeredItems(page, criteria).toSorted((a, b) => (b.priceDropped ?? 0) - (a.priceDropped ?? 0))
  const hasNews = (dropped[0]?.priceDropped ?? 0) > (page.priceDropsSince ?? now() - DAY)
  const title = hasNews ? 'New price drops' : 'Price drops'
  page.addItemList('price-drops', dropped.slice(0, RAIL_LENGTH), { title, type: Type.SEARCH, criteria })
}

export const newArrivals: Section = (page) => {
  const criteria = onSale({ sort: Sort.NEWEST })
  page.addItemList('new-arrivals', offeredItems(page, criteria).slice(0, NEW_ARRIVALS), {
    title: 'New arrivals',
    type: Type.NEW_ARRIVALS_FOR_YOU,
    style: Style.GRID,
    criteria,
  })
}

export const recentlySold: Section = ({ db, addItemList }) => {
  const { SOLD_OUT, TRADING } = api.Item.Status
  const criteria = new api.SearchCriteria({ status: [SOLD_OUT, TRADING], sort: Sort.RECENTLY_SOLD })
  addItemList('recently-sold', queryItems(db, criteria).slice(0, RAIL_LENGTH), {
    title: 'Just sold',
    type: Type.RECENTLY_SOLD_LIQUIDITY,
    criteria,
  })
}
