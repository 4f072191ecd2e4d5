import { expect, test } from 'vitest'
import { findQueryTextBoundaries, isValidQueryBoundary, limitTags, normalizeTags, tagsOf } from './hashtagText'

test.each([
  ['summer v', '#summer #v', ['summer', 'v']],
  ['#summer#', '#summer #', ['summer']],
  ['#summer # ', '#summer ', ['summer']],
  ['#summer ##', '#summer ', ['summer']],
  ['  #summer', ' #summer', ['summer']],
  ['#décor! a-b', '#decor #ab', ['decor', 'ab']],
  ['##a|b#c', '#a|b#c', ['a|b', 'c']],
])('%j shows as %j', (typed, shown, tags) => {
  expect(normalizeTags(typed)).toBe(shown)
  expect(tagsOf(shown)).toEqual(tags)
})

const FOUR = '#a #b #c #d'
const FIVE = '#a #b #c #d #ef'

test.each([
  [FOUR, '#a #b #c #d #', '#a #b #c #d #'],
  [FOUR, 'a b c d e f', 'a b c d e'],
  [FIVE, '#a #b #c #d #efg', '#a #b #c #d #efg'],
  [FIVE, `${FIVE}#`, FIVE],
  [FIVE, `${FIVE} `, `${FIVE} `],
  [`${FIVE} `, `${FIVE} g`, `${FIVE} `],
  [FIVE, `x${FIVE}`, FIVE],
  [FIVE, '#a #b #c #d #e f', FIVE],
])('where %j was, %j becomes %j', (before, text, kept) => expect(limitTags(text, before)).toBe(kept))

test.each([
  [4, 'summer'],
  [10, 'su'],
  [0, undefined],
  [1, undefined],
  [8, undefined],
  [99, undefined],
])('the word at the cursor position %i is %s', (cursor, word) => {
  const text = '#summer #su'
  const boundary = findQueryTextBoundaries(text, cursor - 1)
  expect(isValidQueryBoundary(text, boundary) ? text.slice(boundary.start, boundary.end + 1) : undefined).toBe(word)
})
