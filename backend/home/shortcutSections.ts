import { api } from '../../src/schema/api.ts'
import { countHashtags } from '../items/hashtags.ts'
import { queryItems } from '../items/itemQuery.ts'
import { type ItemRow, isSold } from '../items/items.ts'
import { categoryPath } from '../master/categories.ts'
import { paidPriceOf } from '../orders/orders.ts'
import type { Section } from './composePage.ts'
import { ON_SALE } from './taste.ts'

const KEYWORD_CARDS = 9
const HASHTAGS = 8
const ITEMS_PER_HASHTAG = 20

/** One card for each kind of item, the kinds with the greatest weight first. */
function keywordCards(items: ItemRow[], weightOf: (item: ItemRow) => number) {
  return [...Map.groupBy(items, ({ categoryId }) => categoryId)]
    .map(
      ([categoryId, ofKind]) =>
        new api.HomeSearchKeywordItem({
          displayName: categoryPath(categoryId).at(-1)?.name,
          criteria: new api.SearchCriteria({ categoryId: [categoryId] }),
          count: ofKind.reduce((sum, item) => sum + weightOf(item), 0),
          price: Math.min(...ofKind.map(({ price }) => price)),
        }),
    )
    .sort((a, b) => b.count - a.count)
    .slice(0, KEYWORD_CARDS)
}

export const topSearches: Section = ({ db, set }) => {
  const keywords = keywordCards(queryItems(db, { status: ON_SALE }), ({ pageViews }) => pageViews)
  set(
    'top-searches',
    'TOP_SEARCH',
    'topSearchContent',
    new api.HomeTopSearchContent({ title: 'Top searches', keywords }),
  )
}

export const popularPrices: Section = ({ db, set }) => {
  const sold = queryItems(db, {}).filter(isSold)
  const items = keywordCards(
    sold.map((item) => ({ ...item, price: paidPriceOf(db, item) })),
    () => 1,
  )
  const content = new api.HomePopularItemAveragePriceContent({ title: 'What things sell for', items })
  set('popular-prices', 'POPULAR_ITEM_AVERAGE_PRICE', 'popularItemAveragePriceContent', content)
}

export const trendingHashtags: Section = ({ db, records, set }) => {
  const hashtags = [...countHashtags(db).keys()].slice(0, HASHTAGS).map((tag, position) => {
    const searchCriteria = new api.SearchCriteria({ keyword: `#${tag}`, status: ON_SALE })
    // The app loads the other tags' items when their chip is chosen.
    const items = position === 0 ? queryItems(db, searchCriteria).slice(0, ITEMS_PER_HASHTAG) : []
    return new api.HomeRecommendedHashtagContent.Hashtag({
      name: `#${tag}`,
      searchCriteria,
      itemIds: records.items(items),
    })
  })
  const content = new api.HomeRecommendedHashtagContent({
    title: 'Trending hashtags',
    hashtags,
    itemLimit: ITEMS_PER_HASHTAG,
  })
  set('hashtags', 'RECOMMENDED_HASHTAGS', 'recommendedHashtagContent', content)
}

const protection =
  (pattern: api.HomeClientContent.Pattern): Section =>
  ({ append }) =>
    append('protection', 'CLIENT_CONTENT', 'clientContent', new api.HomeClientContent({ pattern }))

export const buyerProtection = protection(api.HomeClientContent.Pattern.BUYER_GUARANTEE)
export const sellerProtection = protection(api.HomeClientContent.Pattern.SELLER_GUARANTEE)
