import { expect, test } from 'vitest'
import { distanceOnRing, pageAt, restingPosition } from './ring'

test.each([
  { count: 3, position: 0, distances: [0, 1, -1] },
  { count: 3, position: 2.25, distances: [0.75, -1.25, -0.25] },
  { count: 3, position: -4, distances: [1, -1, 0] },
  { count: 2, position: 0.25, distances: [-0.25, 0.75] },
  { count: 2, position: -0.25, distances: [0.25, -0.75] },
])('at $position of $count pages the neighbour comes in from the right side', ({ count, position, distances }) => {
  expect(distances.map((_, page) => distanceOnRing(page, position, count))).toEqual(distances)
})

test.each([
  ['a short slow drag returns', 2, 2.3, 0, 2],
  ['a flick past the last page reaches the first', 2, 2.1, 3, 0],
  ['a drag before the first page reaches the last', 0, -0.6, 0, 2],
  ['a hard fling moves one page only', 0, 0.9, 40, 1],
])('%s', (_, start, position, speed, page) => {
  expect(pageAt(restingPosition(start, position, speed), 3)).toBe(page)
})
