import { api, type Fields } from '../../src/schema/api.ts'
import { notFound } from '../frame/refusal.ts'
import { type Feature, route } from '../frame/routing.ts'
import { composePage, type Page } from '../home/composePage.ts'
import { coverOf, largestGroups, ON_SALE, oneOfEachKind } from '../home/taste.ts'
import { queryItems } from '../items/itemQuery.ts'
import { categoryPath } from '../master/categories.ts'
import { formatDollars } from '../wallet/wallet.ts'
import { COLLECTIONS, type Collection } from './collections.ts'

const { Sort } = api.SearchCriteria
const BUDGETS = [2500, 10_000, 20_000]
const KINDS = 12

type FeaturedSection = (page: Page, collection: Collection) => void

const within = ({ categoryId }: Collection, fields: Fields<api.SearchCriteria> = {}) =>
  new api.SearchCriteria({ categoryId, status: ON_SALE, ...fields })

const banner: FeaturedSection = ({ url, append }, { picture, description }) =>
  append('banner', 'BANNER', 'banners', new api.HomeBannerContent({ imageUrl: url(picture), description }))

const mostLiked: FeaturedSection = ({ db, addItemList }, collection) => {
  const criteria = within(collection, { sort: Sort.LIKES })
  addItemList('most-liked', oneOfEachKind(queryItems(db, criteria)), { title: 'Most liked', criteria })
}

const kinds: FeaturedSection = ({ db, url, append }, collection) => {
  const items = largestGroups(queryItems(db, within(collection)), ({ categoryId }) => categoryId, KINDS).map(
    ([id, ofKind]) =>
      new api.FeaturedCuratedContent({
        displayName: categoryPath(id).at(-1)?.name,
        imageUrl: url(coverOf(ofKind)),
        criteria: within(collection, { categoryId: [id] }),
      }),
  )
  const ctaButtonLink = url(`/search/?categoryIds=${collection.categoryId.join('-')}`)
  const content = new api.FeaturedCuratedContentList({
    title: 'Shop by category',
    items,
    ctaButtonText: 'See all',
    ctaButtonLink,
  })
  append('kinds', 'FEATURED_CURATED_CONTENT', 'curatedList', content)
}

const searches: FeaturedSection = ({ set }, collection) => {
  const keywords = collection.keywords.map(
    (displayName) =>
      new api.HomeSearchKeywordItem({
        displayName,
        criteria: within(collection, { keyword: displayName.toLowerCase() }),
      }),
  )
  set('searches', 'TOP_SEARCH', 'topSearchContent', new api.HomeTopSearchContent({ title: 'Search ideas', keywords }))
}

const budgets: FeaturedSection = ({ db, url, append }, collection) => {
  const { Button } = api.DesignSystem
  const button = new Button({ title: 'Shop', style: Button.Style.Style_FILLED_GRAY, size: Button.Size.Size_SMALL })
  const pickups = BUDGETS.flatMap((maxPrice) => {
    const criteria = within(collection, { maxPrice })
    const items = queryItems(db, criteria).toSorted((a, b) => b.price - a.price)
    const title = `Up to ${formatDollars(maxPrice)}`
    return items.length > 0 ? [new api.HomePickup({ title, imageUrl: url(coverOf(items)), criteria, button })] : []
  })
  const { description, picture } = collection.budgets
  const content = new api.HomePickupListContent({ title: 'By budget', description, imageUrl: url(picture), pickups })
  append('budgets', 'PICKUP_LIST', 'pickupLists', content)
}

const everything: FeaturedSection = ({ set }, collection) =>
  set('all', 'TITLE', 'titleContent', new api.HomeTitleContent({ title: 'All finds', criteria: within(collection) }))

export const featuredFeature: Feature = {
  routes: [
    route('GET /v1/featured_page/{id}', api.FeaturedPageResponse, (call) => {
      const collection = COLLECTIONS.find(({ id }) => id === call.params.id)
      if (!collection) throw notFound('This collection has ended.')
      const sections = [banner, mostLiked, kinds, searches, budgets, everything].map(
        (section) => (page: Page) => section(page, collection),
      )
      return { id: collection.id, title: collection.title, ...composePage(call, sections) }
    }),
  ],
}
