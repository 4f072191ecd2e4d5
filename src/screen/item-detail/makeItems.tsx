/*
 * Turns the server's answer for an item into the flat list of rows that the page draws. The layout
 * gives the order: each of its components has a kind, which picks a function from `sections`, and
 * an index, which picks the entry in the content list for that kind. One component may give no
 * row, one row or several, and `makeItems` joins them and adds the keys.
 */
import type { ReactElement } from 'react'
import type { ContentList } from '@/core/item/itemPage'
import { Divider, SectionTitle } from '@/design'
import { api } from '@/schema/api'
import { splitArray } from '@/util/lists'
import { ItemDetailItemPriceCTA } from './price/ItemDetailItemPriceCTA'
import { ItemDetailBundleItems } from './sections/ItemDetailBundleItems'
import { ItemDetailComments } from './sections/ItemDetailComments'
import { ItemDetailCriteriaList } from './sections/ItemDetailCriteriaList'
import { ItemDetailCTABanner } from './sections/ItemDetailCTABanner'
import { ItemDetailGridItemListRow, ItemDetailGridTitle } from './sections/ItemDetailGridItemListRow'
import { ItemDetailItemDetails } from './sections/ItemDetailItemDetails'
import { ItemDetailMeetup } from './sections/ItemDetailMeetup'
import { ItemDetailSellerInfo } from './sections/ItemDetailSellerInfo'
import { ItemDetailServiceBanner } from './sections/ItemDetailServiceBanner'
import { ItemDetailShippingPayments } from './shipping/ItemDetailShippingPayments'
import { isQuadpayEligible } from './shipping/shippingRules'

export type ItemDetailRow = {
  key: string
  kind: api.ItemDetailComponent.Kind | 'SectionTitle' | 'NextPage'
  component: ReactElement
}

type Page = { contents: api.ItemDetailContents; itemsPerRow: number }
/**
 * A row sets `kind` only where it should differ from that of its component, and `makeItems` fills
 * in the rest.
 */
type Section = (index: number, page: Page) => { kind?: 'SectionTitle'; component: ReactElement }[]

/** A section of one row, drawn from the entry that its component names in `list`. */
const section =
  <List extends ContentList>(
    list: List,
    draw: (content: api.ItemDetailContents[List][number], contents: api.ItemDetailContents) => ReactElement,
  ): Section =>
  (index, { contents }) => {
    // The index counts within this one content list, not within the layout. `draw` also gets the
    // whole contents, because shipping needs more than its own entry to tell whether Quadpay
    // applies.
    const content = contents[list][index]
    return content ? [{ component: draw(content, contents) }] : []
  }

const itemList: Section = (index, { contents, itemsPerRow }) => {
  const content = contents.itemListContents[index]
  if (!content) return []
  const { title, style, itemIds } = content
  // Any style other than the grid gives the title row alone, without its items.
  if (style !== api.ItemListContent.Style.GRID) return [{ component: <SectionTitle title={title} /> }]
  return [
    { kind: 'SectionTitle', component: <ItemDetailGridTitle title={title} /> },
    ...splitArray(itemIds, itemsPerRow).map((group) => ({
      component: <ItemDetailGridItemListRow itemIds={group} additionalItemIds={itemIds} sectionTitle={title} />,
    })),
  ]
}

const { Kind } = api.ItemDetailComponent

/**
 * The server may send a kind that has no entry here, so a lookup can give undefined and must allow
 * for it.
 */
const sections: Record<number, Section> = {
  [Kind.Kind_ITEM_PRICE_CTA]: section('itemPriceCTAContents', (content) => (
    <ItemDetailItemPriceCTA content={content} />
  )),
  [Kind.Kind_ITEM_DETAILS]: section('itemDetailsContents', (content) => <ItemDetailItemDetails content={content} />),
  [Kind.Kind_SERVICE_BANNER]: section('serviceBannerContents', (content) => (
    <ItemDetailServiceBanner content={content} />
  )),
  [Kind.Kind_CTA_BANNER]: section('ctaBannerContents', (content) => <ItemDetailCTABanner content={content} />),
  [Kind.Kind_SELLER_INFO]: section('sellerInfoContents', (content) => <ItemDetailSellerInfo content={content} />),
  [Kind.Kind_MEETUP]: section('meetupContent', (content) => <ItemDetailMeetup content={content} />),
  [Kind.Kind_CRITERIA_LIST]: section('criteriaListContents', (content) => <ItemDetailCriteriaList content={content} />),
  [Kind.Kind_ITEM_LIST]: itemList,
  // A divider has no content to look up, so it ignores index and page and gives its row each time.
  [Kind.Kind_DIVIDER]: () => [{ component: <Divider width="thick" /> }],
  [Kind.Kind_SHIPPING_PAYMENTS]: section('shippingPaymentsContents', (content, contents) => (
    <ItemDetailShippingPayments content={content} isQuadpayEligible={isQuadpayEligible(contents)} />
  )),
  [Kind.KIND_BUNDLE]: section('bundleContent', (content) => <ItemDetailBundleItems content={content} />),
  [Kind.Kind_COMMENTS]: section('commentsContents', (content) => <ItemDetailComments content={content} />),
}

/** A component of an unknown kind, or without its content, gives no row. */
export function makeItems(response: api.ItemDetailResponse | undefined, itemsPerRow: number): ItemDetailRow[] {
  // Until there is a response the contents are empty and the layout has no components, so the
  // result is an empty list.
  const page = { contents: response?.contents ?? new api.ItemDetailContents(), itemsPerRow }
  // `place` keeps the rows of one component apart: without an id, the component at position 3 with
  // two rows gets the keys 3.0 and 3.1. The row is spread last so that its own `kind` wins. A
  // grid's title thus becomes 'SectionTitle', and a search for the item list kind passes over it
  // to the first row of items.
  return (response?.layout?.components ?? []).flatMap(({ id, kind, index }, position) =>
    (sections[kind]?.(index, page) ?? []).map((row, place) => ({ key: `${id || position}.${place}`, kind, ...row })),
  )
}
