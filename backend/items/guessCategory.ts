import { CATEGORIES, categoryPath } from '../master/categories.ts'
import { wordsOf } from './textMatch.ts'

const KINDS = CATEGORIES.filter(({ id }) => categoryPath(id).length === 3)

/** The kind that a word of the title names. */
export function guessCategory(title: string) {
  const words = wordsOf(title)
  return KINDS.find(({ name }) => words.includes(wordsOf(name).at(-1) ?? ''))
}
