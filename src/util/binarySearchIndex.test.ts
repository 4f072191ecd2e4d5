/*
 * Covers hits at both ends and in the middle, and misses below, between and above the elements.
 */
import { expect, test } from 'vitest'
import { binarySearchIndex } from './binarySearchIndex'

test.each([
  [1, 0],
  [5, 2],
  [7, 3],
  [0, undefined],
  [4, undefined],
  [8, undefined],
])('looking for %i in 1, 3, 5, 7 gives %s', (wanted, index) => {
  // The search knows only -1, 0 and 1; a plain difference such as 3 - 7 = -4 would end it with
  // `undefined`.
  expect(binarySearchIndex([1, 3, 5, 7], (element) => Math.sign(element - wanted))).toBe(index)
})
