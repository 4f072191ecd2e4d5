/*
 * Records where on the home screen something happened. Both appliers wait for the tab's page in
 * the store. `applyHomeTab` then notes the ids of the whole layout, while `applyHomeComponent`
 * notes one component by its position and finds its title through `TITLED_CONTENTS`.
 */
import { waitForState } from '@/core/store/waitForState'
import { api } from '@/schema/api'

const { Kind } = api.HomeComponent
const { BUY, FOR_YOU, SELL, LOCAL, CATEGORIES } = api.HomeTab
const LAYOUT_TABS: api.HomeTab[] = [BUY, FOR_YOU, SELL, LOCAL, CATEGORIES]

type FindTitled = (contents: api.HomeContents, index: number) => { title: string } | null | undefined

/**
 * Where a kind can occur several times, `index` picks the content within that kind; it is not the
 * position in the layout. A kind without an entry here leaves `componentName` unset.
 */
const TITLED_CONTENTS: Partial<Record<api.HomeComponent.Kind, FindTitled>> = {
  [Kind.ITEM_LIST]: (contents, index) => contents.itemLists[index],
  [Kind.TOP_SEARCH]: (contents) => contents.topSearchContent,
  [Kind.POPULAR_BRANDS]: (contents) => contents.popularBrandsContent,
  [Kind.BRAND_LIST]: (contents) => contents.brandListContent,
  [Kind.HIGH_DEMAND_BRAND_LIST]: (contents) => contents.brandListContent,
  [Kind.TIPS]: (contents) => contents.tipsContent,
  [Kind.YOUR_LISTINGS]: (contents) => contents.yourListingsContent,
  [Kind.ITEM_LINE_BIN]: (contents, index) => contents.itemlinebin[index],
  [Kind.PILLS]: (contents, index) => contents.pillsContents[index],
}

const waitForPage = (tab: api.HomeTab) => waitForState((state) => state.home.state[tab]?.data)

export async function applyHomeTab(request: api.TrackRequest, tab: api.HomeTab) {
  request.tab = tab
  // Tabs outside the list return before the wait and add nothing but `tab`.
  if (!LAYOUT_TABS.includes(tab)) return
  const { viewId, layout } = await waitForPage(tab)
  request.homeViewId = viewId
  // Appends to the ids the request already holds; a page without a layout adds none.
  request.componentIds = [...request.componentIds, ...(layout?.components ?? []).map(({ id }) => id)]
}

export async function applyHomeComponent(request: api.TrackRequest, tab: api.HomeTab, componentIndex?: number) {
  if (componentIndex === undefined) return
  const { viewId, layout, contents } = await waitForPage(tab)
  const component = layout?.components[componentIndex]
  if (!component) return
  request.componentIndex = componentIndex
  request.componentId = component.id
  request.homeViewId = viewId
  const content = contents && TITLED_CONTENTS[component.kind]?.(contents, component.index)
  if (content) request.componentName = content.title
}
