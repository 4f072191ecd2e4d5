import type { api } from '../../src/schema/api.ts'
import { guessCategory } from '../items/guessCategory.ts'
import { SAMPLE_GOODS } from '../items/sampleGoods.ts'
import { wordsOf } from '../items/textMatch.ts'
import { categoryPath } from '../master/categories.ts'
import { ENVELOPE_CLASS_ID, USUAL_CLASS_ID } from '../master/shipping.ts'

const FLAT_THINGS = ['sticker', 'postcard', 'stamp', 'patch', 'bookmark']

/** The class that this kind of item usually ships in, by its category or else by its title. */
export function suggestClassId(seeds: api.ShippingSuggestionSeeds | null | undefined) {
  const { itemName = '', categoryId = 0 } = seeds ?? {}
  const [, , kind] = categoryPath(categoryId)
  if (!kind && wordsOf(itemName).some((word) => FLAT_THINGS.includes(word))) return ENVELOPE_CLASS_ID
  const { emoji = '' } = kind ?? guessCategory(itemName) ?? {}
  return SAMPLE_GOODS.get(emoji)?.shippingClassId ?? USUAL_CLASS_ID
}
