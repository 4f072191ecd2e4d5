import { api } from '@/schema/api'

const { Kind } = api.ItemDetailComponent

export type ContentList = Exclude<keyof api.ItemDetailContents, 'dataSet' | 'toJSON'>

/** The list of a page's contents into which a component's `index` points. */
const contentLists: Record<number, ContentList> = {
  [Kind.Kind_ITEM_LIST]: 'itemListContents',
  [Kind.Kind_ITEM_DETAILS]: 'itemDetailsContents',
  [Kind.Kind_CRITERIA_LIST]: 'criteriaListContents',
  [Kind.Kind_SERVICE_BANNER]: 'serviceBannerContents',
  [Kind.Kind_CTA_BANNER]: 'ctaBannerContents',
  [Kind.Kind_SELLER_INFO]: 'sellerInfoContents',
  [Kind.Kind_ITEM_PRICE_CTA]: 'itemPriceCTAContents',
  [Kind.Kind_DIVIDER]: 'dividerContents',
  [Kind.Kind_SHIPPING_PAYMENTS]: 'shippingPaymentsContents',
  [Kind.KIND_BUNDLE]: 'bundleContent',
  [Kind.Kind_MEETUP]: 'meetupContent',
  [Kind.Kind_COMMENTS]: 'commentsContents',
}

/** The further page's sections follow the held ones; both bars stay those of the first page. */
export function appendItemPage(held: api.ItemDetailResponse, further: api.ItemDetailResponse) {
  const contents = new api.ItemDetailContents({ ...held.contents })
  const components = (further.layout?.components ?? []).map((component) => {
    const list = contentLists[component.kind]
    return new api.ItemDetailComponent({ ...component, index: component.index + (list ? contents[list].length : 0) })
  })
  for (const list of Object.values(contentLists)) {
    Object.assign(contents, { [list]: [...contents[list], ...(further.contents?.[list] ?? [])] })
  }
  const layout = new api.ItemDetailLayout({
    ...held.layout,
    components: [...(held.layout?.components ?? []), ...components],
  })
  return new api.ItemDetailResponse({ layout, contents, next: further.next })
}
