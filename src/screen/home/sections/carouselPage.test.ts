import { expect, test } from 'vitest'
import { pageAt } from './carouselPage'

test.each([
  [0, 0],
  [0.004, 0],
  [0.997, 1],
  [1.003, 1],
  [1.2, 2],
  [2.4, 2],
  [-1.3, 0],
])('a carousel of three that rests at %f widths shows page %i', (position, page) => {
  expect(pageAt(position, 3)).toBe(page)
})
