import { api } from '../../src/schema/api.ts'
import type { Viewer } from '../frame/routing.ts'
import { collectRecords, type Records } from '../items/dataSet.ts'
import { asOfferedTo } from '../items/itemMessages.ts'
import { type ItemRow, isSold } from '../items/items.ts'

type Kind = api.ItemDetailComponent.Kind

/** An item as one viewer sees it. */
export type Visit = Viewer & {
  item: ItemRow
  records: Records
  isSeller: boolean
  isBuyer: boolean
  canBuy: boolean
}

/** Puts its content into the page's lists and answers where; nothing when it has nothing to show. */
export type Section = (visit: Visit, contents: api.ItemDetailContents) => { kind: Kind; index: number } | undefined

/** The sections between two bands, by their components' ids. */
export type Group = Record<string, Section>

type ContentList = Exclude<keyof api.ItemDetailContents, 'dataSet' | 'toJSON'>

export const section =
  <List extends ContentList>(
    kind: Kind,
    list: List,
    compose: (visit: Visit) => api.ItemDetailContents[List][number] | undefined,
  ): Section =>
  (visit, contents) => {
    const content = compose(visit)
    const entries: unknown[] = contents[list]
    return content && { kind, index: entries.push(content) - 1 }
  }

export function visitOf(viewer: Viewer, listing: ItemRow): Visit {
  const item = asOfferedTo(viewer, listing)
  const isSeller = viewer.userId === item.sellerId
  return {
    ...viewer,
    item,
    records: collectRecords(viewer),
    isSeller,
    isBuyer: isSold(item) && viewer.userId === item.buyerId,
    canBuy: !isSeller && item.status === api.Item.Status.ON_SALE,
  }
}

/** A band stands before each group that shows anything, except at the very top of the page. */
export function composeSections(visit: Visit, groups: Group[], startsPage: boolean) {
  const contents = new api.ItemDetailContents({ dataSet: visit.records.dataSet })
  const components: api.ItemDetailComponent[] = []
  for (const group of groups) {
    const shown = Object.entries(group).flatMap(([id, compose]) => {
      const place = compose(visit, contents)
      return place ? [new api.ItemDetailComponent({ id, ...place })] : []
    })
    if (shown[0] && (components.length > 0 || !startsPage)) {
      const index = contents.dividerContents.push(new api.ItemDetailDividerContent()) - 1
      const kind = api.ItemDetailComponent.Kind.Kind_DIVIDER
      components.push(new api.ItemDetailComponent({ id: `before-${shown[0].id}`, kind, index }))
    }
    components.push(...shown)
  }
  return { components, contents }
}
