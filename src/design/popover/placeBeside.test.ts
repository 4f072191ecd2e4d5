/*
 * Checks placeBeside with one box and one window: the choice of side and the clamping at the
 * edges.
 */
import { expect, test } from 'vitest'
import { placeBeside } from './placeBeside'

const window = { width: 390, height: 844 }
const size = { width: 200, height: 100 }

// First row: top 50 + 24 + 8 = 82, left 183 + (24 - 200) / 2 = 95. Fourth: 366 - 88 = 278 is cut
// to 390 - 8 - 200 = 182.
test.each([
  ['below an anchor near the top', 183, 50, undefined, { side: 'bottom', left: 95, top: 82 }],
  ['above an anchor near the bottom', 183, 700, undefined, { side: 'top', left: 95, top: 592 }],
  ['clear of the start edge', 0, 50, undefined, { side: 'bottom', left: 8, top: 82 }],
  ['clear of the end edge', 366, 50, undefined, { side: 'bottom', left: 182, top: 82 }],
  ['inside the window although its side has no room', 183, 50, 'top', { side: 'top', left: 95, top: 8 }],
] as const)('a box stands %s', (_, x, y, side, place) => {
  const anchor = { x, y, width: 24, height: 24 }
  expect(placeBeside({ anchor, size, window, side, align: 'center', gap: 8 })).toEqual(place)
})
