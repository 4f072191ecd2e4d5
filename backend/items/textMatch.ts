import { BRANDS, COLORS, nameOf } from '../master/attributes.ts'
import { categoryPath } from '../master/categories.ts'
import { normalizeHashtag } from './hashtags.ts'
import type { ItemRow } from './items.ts'

const toSingular = (word: string) =>
  word.length > 3 ? word.replace(/(ss|ch|sh|x)es$/, '$1').replace(/([^s])s$/, '$1') : word

/** Lower case, without accents, possessives and plurals. */
export function wordsOf(text: string) {
  const plain = text
    .normalize('NFKD')
    .toLowerCase()
    .replace(/\p{M}|['’]s\b/gu, '')
  return (plain.match(/[\p{L}\p{N}]+/gu) ?? []).map(toSingular)
}

function weightedTexts(item: ItemRow): [text: string, weight: number][] {
  const categories = categoryPath(item.categoryId).map(({ name }) => name)
  return [
    [item.name, 4],
    [`${nameOf(BRANDS, item.brandId)} ${categories.join(' ')}`, 3],
    [`${nameOf(COLORS, item.colorId)} ${item.hashtags.join(' ')} ${Object.values(item.attributes).join(' ')}`, 2],
    [item.description, 1],
  ]
}

// One request may rate the same rows against many keywords.
const fieldsOfRows = new WeakMap<ItemRow, { words: string[]; weight: number }[]>()

function fieldsOf(item: ItemRow) {
  const fields =
    fieldsOfRows.get(item) ?? weightedTexts(item).map(([text, weight]) => ({ words: wordsOf(text), weight }))
  fieldsOfRows.set(item, fields)
  return fields
}

/**
 * Rates how well items answer a keyword: 0 unless every word is found, whole or as the beginning of a word.
 * A keyword like "#vintage" asks for exactly that hashtag.
 */
export function createTextMatch(keyword: string): (item: ItemRow) => number {
  if (!keyword.trim()) return () => 1
  const hashtag = /^#\S+$/.test(keyword.trim()) && normalizeHashtag(keyword)
  if (hashtag !== false) return ({ hashtags }) => Number(hashtags.includes(hashtag))

  const asked = new Set(wordsOf(keyword))
  return (item) => {
    const fields = fieldsOf(item)
    let sum = 0
    for (const word of asked) {
      const scores = fields.map(({ words, weight }) => {
        if (words.includes(word)) return 2 * weight
        // Beginnings in descriptions would find too much: "cap" in "capacity".
        return weight > 1 && words.some((held) => held.startsWith(word)) ? weight : 0
      })
      const score = Math.max(...scores)
      if (score === 0) return 0
      sum += score
    }
    return sum
  }
}
