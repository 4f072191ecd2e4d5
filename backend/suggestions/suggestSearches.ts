import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { compareKeys } from '../frame/paging.ts'
import { type ItemRow, selectItems } from '../items/items.ts'
import { createTextMatch } from '../items/textMatch.ts'
import { BRANDS, COLORS, nameOf } from '../master/attributes.ts'
import { categoryPath } from '../master/categories.ts'

const LINKING_WORD = /^(and|with|of|for|in|&) /

/** What people might type to find the item. Titles end in the thing itself, so their ends read as searches. */
function phrasesOf(item: ItemRow) {
  const words = item.name.split(/[,(]/)[0]?.trim().split(/\s+/) ?? []
  const brand = nameOf(BRANDS, item.brandId)
  return [
    ...[1, 2, 3].map((length) => words.slice(-length).join(' ')),
    ...[brand, nameOf(COLORS, item.colorId)].map((adjective) => `${adjective} ${words.at(-1)}`),
    brand,
    ...categoryPath(item.categoryId).map(({ name }) => name),
    ...item.hashtags.map((hashtag) => `#${hashtag}`),
  ]
    .map((phrase) => phrase.trim().toLowerCase())
    .filter((phrase) => phrase && !LINKING_WORD.test(phrase))
}

/** Searches that find something on sale and have a word that begins as typed; those that begin so come first. */
export function suggestSearches(db: Database, text: string, limit: number) {
  const typed = text.trim().toLowerCase().replace(/\s+/g, ' ')
  if (!typed) return []

  const items = selectItems(db, 'WHERE status = ?', api.Item.Status.ON_SALE)
  const begins = (phrase: string) => phrase.startsWith(typed) || phrase.startsWith(`#${typed}`)
  return [...new Set(items.flatMap(phrasesOf))]
    .filter((phrase) => begins(phrase) || phrase.includes(` ${typed}`))
    .map((keyword) => {
      const itemCount = items.filter(createTextMatch(keyword)).length
      return { keyword, itemCount, sortKey: [Number(!begins(keyword)), -itemCount, keyword.length] }
    })
    .filter(({ itemCount }) => itemCount > 0)
    .sort((a, b) => compareKeys(a.sortKey, b.sortKey))
    .slice(0, limit)
}
