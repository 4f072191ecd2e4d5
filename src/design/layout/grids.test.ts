/*
 * Checks how many items fit in a row and how wide each one is, for the padded grid and the full
 * bleed one. The expected widths depend on the spacing tokens too: 719 points less two margins of
 * 16 leave 687, so a changed token breaks these tables.
 */
import { expect, test } from 'vitest'
import { FullBleedGrids, Grids } from './grids'

// Only spans that stand for a whole or half number of items get rounded. 1.71 is close to 12 / 7
// but not equal to it, so its count stays 12 / 1.71.
test.each([
  { size: 390, fontScale: 1, ratio: 3, columns: 4, items: 3, width: 114 },
  { size: 390, fontScale: 1, ratio: 3, columns: 3, items: 4, width: 250 / 3 },
  { size: 390, fontScale: 1, ratio: 3, columns: 8, items: 1.5, width: 236 },
  { size: 390, fontScale: 1, ratio: 3, columns: 5, items: 2.4, width: 433 / 3 },
  { size: 390, fontScale: 1, ratio: 3, columns: 1.71, items: 12 / 1.71, width: 44 },
  { size: 390, fontScale: 2, ratio: 3, columns: 4, items: 2, width: 175 },
  { size: 390, fontScale: 2, ratio: 3, columns: 12 / 7, items: 5, width: 65 },
  { size: 390, fontScale: 2, ratio: 3, columns: 10, items: 1, width: 358 },
  { size: 719, fontScale: 1, ratio: 1, columns: 12, items: 1, width: 687 },
  { size: 720, fontScale: 1, ratio: 1, columns: 12, items: 2, width: 340 },
  { size: 800, fontScale: 1, ratio: 2, columns: 8, items: 3, width: 250.5 },
  { size: 1280, fontScale: 1, ratio: 1, columns: 12, items: 3, width: 410 },
])('$columns columns in $size points at font scale $fontScale', ({ size, fontScale, ratio, columns, items, width }) => {
  const grids = new Grids(size, fontScale, ratio)
  expect([grids.numItemsPerRow(columns), grids.width(columns)]).toEqual([items, width])
})

test("a caller's multiplier can only lessen the effect of the font scale", () => {
  // Font scale 2 alone gives two items of 175 points; the multiplier of 1 brings back three of
  // 114.
  expect(new Grids(390, 2, 3).width(4, 1)).toBe(114)
  expect(new Grids(390, 1, 3).width(4, 2)).toBe(114)
})

test.each([
  [390, 844, 3, 127],
  [800, 1280, 5, 157],
  [1000, 800, 7, 140],
  [1300, 1400, 7, 183],
])('full bleed in %i by %i', (width, height, items, itemWidth) => {
  const grids = new FullBleedGrids(width, height)
  expect([grids.numItemsPerRow(), grids.width()]).toEqual([items, itemWidth])
})
