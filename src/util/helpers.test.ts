/*
 * Pins down the edge cases of small helpers: emptiness, equality, lists, search, names, truncation
 * and proxies.
 */
import { expect, test } from 'vitest'
import { binarySearch } from './binarySearch'
import { arrayOfSize, minBy, splitArray } from './lists'
import { proxyProperties } from './proxyProperties'
import { toFirstName, truncate } from './text'
import { isEmptyOrNil, isEqual } from './values'

test('0, false and a blank are not empty', () => {
  expect([null, undefined, '', [], {}, 0, false, ' ', [0]].filter((value) => !isEmptyOrNil(value))).toEqual([
    0,
    false,
    ' ',
    [0],
  ])
})

test.each([
  [{ a: [1, { b: 2 }], c: 3 }, { c: 3, a: [1, { b: 2 }] }, true],
  [{ a: undefined }, { b: undefined }, false],
  [{ a: 1 }, { a: 1, b: 2 }, false],
  [[], {}, false],
  [new Date(1), new Date(2), false],
])('%o equals %o: %s', (a, b, equal) => expect(isEqual(a, b)).toBe(equal))

test('lists', () => {
  // The fraction is dropped, so 5.7 gives the five numbers 0 to 4, and the last piece holds the
  // one left over.
  expect(splitArray(arrayOfSize(5.7), 2)).toEqual([[0, 1], [2, 3], [4]])
  expect(arrayOfSize(-1)).toEqual([])
  // The smallest value stands at indexes 1 and 2, and the earlier must win.
  const list = [3, 1, 1, 3].map((value, index) => ({ value, index }))
  expect(minBy(list, 'value')?.index).toBe(1)
})

test('the binary search finds every element and nothing between or beyond them', () => {
  for (const size of arrayOfSize(7)) {
    // The ids are odd: a list of three holds 1, 3 and 5. Even numbers fall between them, and the
    // longest list ends at 11, so 12 to 14 lie beyond each list.
    const list = arrayOfSize(size).map((index) => ({ id: index * 2 + 1 }))
    // `toBe` compares objects by identity, so the search must return the element itself.
    for (const id of arrayOfSize(15)) expect(binarySearch(list, 'id', id)).toBe(list.find((entry) => entry.id === id))
  }
})

// The last name holds a no-break space, which the pattern does not take for a gap between two
// words.
test.each([
  ['Ana Rivera', 'Ana'],
  ['The Closet', 'The Closet'],
  ['The Vintage Closet', 'The Vintage Closet'],
  ['Former\u00a0member', 'Former\u00a0member'],
])('%s is called %s', (name, short) => expect(toFirstName(name)).toBe(short))

test('truncating never cuts an emoji in half', () => {
  // Each guitar is two UTF-16 units but counts as one character: five characters less three dots
  // leave the letter and one guitar.
  expect(truncate({ length: 5 }, 'a🎸🎸🎸🎸🎸')).toBe('a🎸...')
})

test('a proxy answers named reads itself and binds the other functions to the target', () => {
  const input = new Map([['text', 'held']])
  // A `Map` method throws when its `this` is a proxy, so `get` works here only because it is bound
  // to the target.
  const proxy = proxyProperties(input, { getters: { size: () => 7 }, bindThis: 'target' })
  expect([proxy.size, proxy.get('text')]).toEqual([7, 'held'])
})
