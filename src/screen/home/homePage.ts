/*
 * Shapes the answers of the Home endpoints into the page that is shown. A page is a layout, whose
 * components each have a kind and an index, plus contents, where for many kinds the index selects
 * an entry of a list. Both the folding of favorites and the joining of pages must keep these
 * pointers right. The functions build new messages instead of changing the ones passed in.
 */
import { api } from '@/schema/api'

const { Kind } = api.HomeComponent
const { MY_LIKES, RECENT_VIEW, RECENT_VIEW_SERVER } = api.HomeItemListContent.Type
const AGGREGATED_TYPES: api.HomeItemListContent.Type[] = [MY_LIKES, RECENT_VIEW, RECENT_VIEW_SERVER]

/** `viewId` names one loaded view of the page in the analytics. */
export type HomePage = api.HomeResponse & { viewId: string }

/**
 * Picks the names of those content fields whose type is an array, so that the table below can't
 * name a content held only once.
 */
type ListField = {
  [Field in keyof api.HomeContents]: api.HomeContents[Field] extends unknown[] ? Field : never
}[keyof api.HomeContents]

/** The kinds whose `index` points into a list of the contents. */
const LIST_OF_KIND: Partial<Record<api.HomeComponent.Kind, ListField>> = {
  [Kind.ITEM_LIST]: 'itemLists',
  [Kind.SELLER_LIST]: 'sellerLists',
  [Kind.PICKUP_LIST]: 'pickupLists',
  [Kind.BANNER]: 'banners',
  [Kind.CATEGORY_LIST]: 'categories',
  [Kind.MULTI_BANNER]: 'multiBanners',
  [Kind.CLIENT_CONTENT]: 'clientContent',
  [Kind.SELLER_INSTRUCTION]: 'sellerInstructionContent',
  [Kind.SELLER_WHAT_TO_SELL]: 'sellerWhatToSellContent',
  [Kind.SELL_ITEM_LIST]: 'sellItemLists',
  [Kind.CTA]: 'ctaContents',
  [Kind.FEATURED_CURATED_CONTENT]: 'curatedList',
  [Kind.ITEM_LINE_BIN]: 'itemlinebin',
  [Kind.CTA_TEXT]: 'ctaTextContents',
  [Kind.IMAGE]: 'imageContents',
  [Kind.TILE]: 'tileContents',
  [Kind.MULTI_STEP]: 'multiStepContents',
  [Kind.DECORATED_CTA]: 'decoratedCtaContents',
  [Kind.FAQ]: 'faqContents',
  [Kind.PILLS]: 'pillsContents',
  [Kind.NOTICE_BANNER]: 'noticeBannerContents',
}

/**
 * The response is copied first, so viewId is added to the copy and not to the caller's object.
 */
export const toHomePage = (response: api.HomeResponse, viewId: string): HomePage =>
  Object.assign(new api.HomeResponse(response), { viewId })

/**
 * Takes undefined because a component's index may point past the lists; such a component is not
 * aggregated.
 */
export const isAggregatedComponent = (list: api.HomeItemListContent | undefined) =>
  list !== undefined && AGGREGATED_TYPES.includes(list.type)

const withComponents = (response: api.HomeResponse, components: api.HomeComponent[]) =>
  new api.HomeResponse({ ...response, layout: new api.HomeLayout({ components }) })

/** Two or more lists of likes and views become one component, which stands where the first of them stood. */
export function aggregateFavoriteIfNeed(response: api.HomeResponse) {
  const components = response.layout?.components ?? []
  const isAggregated = ({ kind, index }: api.HomeComponent) =>
    kind === Kind.ITEM_LIST && isAggregatedComponent(response.contents?.itemLists[index])
  const others = components.filter((component) => !isAggregated(component))
  // A single such list stays as it is, and a component listed twice counts twice.
  if (components.length - others.length < 2) return withComponents(response, components)

  // No aggregated component stands before the first one, so its position is the same in
  // `components` and in `others`. The FAVORITES index is this position, not a pointer into a list.
  const position = components.findIndex(isAggregated)
  others.splice(position, 0, new api.HomeComponent({ kind: Kind.FAVORITES, index: position }))
  return withComponents(response, others)
}

/** Lists grow; of a content that a page holds only once, the one already shown stays. */
export function appendPage(held: HomePage, page: api.HomeResponse) {
  const heldContents = held.contents ?? new api.HomeContents()
  const newContents = page.contents ?? new api.HomeContents()
  // Held entries come first, so the pointers of components already shown stay valid.
  const lists = Object.values(LIST_OF_KIND).map((list) => [list, [...heldContents[list], ...newContents[list]]])
  // The order of the spreads matters: held single contents override new ones, and the joined lists
  // override both.
  const contents = new api.HomeContents({ ...newContents, ...heldContents, ...Object.fromEntries(lists) })

  const added = (page.layout?.components ?? []).map((component) => {
    const list = LIST_OF_KIND[component.kind]
    // With 3 item lists held, a new component for list 0 points to 3. A kind without a list keeps
    // its index.
    return new api.HomeComponent({ ...component, index: component.index + (list ? heldContents[list].length : 0) })
  })
  const layout = new api.HomeLayout({ components: [...(held.layout?.components ?? []), ...added] })
  // The view id of the held page is kept, since a longer page is still the same view, while `next`
  // comes from the new page so that paging moves on.
  return toHomePage(new api.HomeResponse({ ...held, layout, contents, next: page.next }), held.viewId)
}
