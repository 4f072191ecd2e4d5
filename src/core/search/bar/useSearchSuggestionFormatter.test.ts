/*
 * Checks which parts of a suggestion are tagged as typed, and that cutting at those tags gives the
 * pieces back.
 */
import { expect, test } from 'vitest'
import { splitStyledSuggestion, toStyledSuggestion } from './useSearchSuggestionFormatter'

// For "#" alone nothing is left once the hash is cut off, so "#boho" stays untagged. Matches don't
// overlap, so "aa" is tagged once in "aaa".
test.each([
  ['Wool Coat', 'wool', false, '<query>Wool</query> Coat'],
  ['vintage vinyl', '#vin', true, '#<query>vin</query>tage <query>vin</query>yl'],
  ['aaa', 'aa', false, '<query>aa</query>a'],
  ['axb a.b', 'a.b', false, 'axb <query>a.b</query>'],
  ['boho', '#', true, '#boho'],
  [undefined, 'x', false, 'All items'],
])('the suggestion %s for "%s"', (suggestion, query, isHashtag, styled) => {
  expect(toStyledSuggestion(suggestion, query, isHashtag)).toBe(styled)
})

test('markup in a suggestion stays text', () => {
  const pieces = splitStyledSuggestion(toStyledSuggestion('<b>cap</b>', 'cap'))
  expect(pieces.map(({ text, isTyped }) => [text, isTyped])).toEqual([
    ['<b>', false],
    ['cap', true],
    ['</b>', false],
  ])
})
