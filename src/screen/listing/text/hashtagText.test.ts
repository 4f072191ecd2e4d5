import { expect, test } from 'vitest'
import { findQueryTextBoundaries, isValidQueryBoundary, limitTags, normalizeTags, tagsOf } from './hashtagText'

test.each([
  ['summer v', '#summer #v', ['summer', 'v']],
  ['#summer#', '#summer #', ['summer']],
  ['#summer # ', '#summer ', ['summer']],
  ['#summer ##', '#summer ', ['summer']],
  ['  #summer', ' #summer', ['summer']],
  ['#café! a-b', '#caf #ab', ['caf', 'ab']],
  ['##a|b#c', '#a|b#c', ['a|b', 'c']],
])('%j shows as %j', (typed, shown, tags) => {
  expect(normalizeTags(typed)).toBe(shown)
  expect(tagsOf(shown)).toEqual(tags)
})

test.each([
  ['#a #b #c #d #', '#a #b #c #d #'],
  ['#a #b #c #d #ef', '#a #b #c #d #ef'],
  ['#a #b #c #d #e ', 'a b c d e'],
  ['#a #b #c #d #e#', 'a b c d e'],
  ['a b c d e f', 'a b c d e'],
])('of %j stays %j', (text, kept) => expect(limitTags(text)).toBe(kept))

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
