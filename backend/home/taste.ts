import { api, type Fields } from '../../src/schema/api.ts'
import type { Viewer } from '../frame/routing.ts'
import { queryItems } from '../items/itemQuery.ts'
import type { ItemRow } from '../items/items.ts'
import { recentlyViewedItems } from '../items/views.ts'
import { likedItems } from '../likes/likes.ts'
import { categoryPath } from '../master/categories.ts'

export const ON_SALE = [api.Item.Status.ON_SALE]
export const SOLD = [api.Item.Status.SOLD_OUT, api.Item.Status.TRADING]

/** What the viewer could buy. */
export const offeredItems = ({ db, userId }: Viewer, criteria: Fields<api.SearchCriteria> = {}) =>
  queryItems(db, { status: ON_SALE, ...criteria }).filter(({ sellerId }) => sellerId !== userId)

/** The group that holds the item's kind: "Shoes" for boots. */
export const groupOf = ({ categoryId }: ItemRow) => categoryPath(categoryId).slice(0, 2).at(-1)

/** The groups of the viewer's latest likes and views. */
export function favoriteGroupIds({ db, userId }: Viewer) {
  const items = [...likedItems(db, userId).slice(0, 6), ...recentlyViewedItems(db, userId).slice(0, 6)]
  return [...new Set(items.flatMap((item) => groupOf(item)?.id ?? []))]
}

/** The first item of each kind, so that a short list isn't six handbags. */
export const oneOfEachKind = (items: ItemRow[]) =>
  [...Map.groupBy(items, ({ categoryId }) => categoryId).values()].flatMap((ofKind) => ofKind.slice(0, 1))

export const mostVariedFirst = (items: ItemRow[]) => [...new Set([...oneOfEachKind(items), ...items])]

/** The items by a key of theirs, the keys with the most items first. */
export const largestGroups = <Key>(items: ItemRow[], keyOf: (item: ItemRow) => Key, count: number) =>
  [...Map.groupBy(items, keyOf)].sort(([, a], [, b]) => b.length - a.length).slice(0, count)

/** The photo that stands for these items. */
export const coverOf = ([first]: ItemRow[]) => first?.photos[0] ?? ''
