import { expect, test } from 'vitest'
import { followedTranslation, indexAfterRelease } from './swipeSteps'

test.each([
  { index: 1, count: 3, drag: -35, follows: -35, endsOn: 1 },
  { index: 1, count: 3, drag: -36, follows: -36, endsOn: 2 },
  { index: 1, count: 3, drag: 200, follows: 200, endsOn: 0 },
  { index: 0, count: 3, drag: 200, follows: 35, endsOn: 0 },
  { index: 2, count: 3, drag: -200, follows: -35, endsOn: 2 },
  { index: 0, count: 1, drag: -20, follows: -20, endsOn: 0 },
])('item $index of $count dragged by $drag follows by $follows and ends on $endsOn', (row) => {
  expect([followedTranslation(row.drag, row), indexAfterRelease(row.drag, row)]).toEqual([row.follows, row.endsOn])
})
