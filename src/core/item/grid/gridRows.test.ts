import { createElement } from 'react'
import { expect, test } from 'vitest'
import { isTileRow, toGridRows } from './gridRows'

test('a block ends the row before it, and every row knows where its items stand among the entries', () => {
  const title = { key: 'title', element: createElement('h1') }
  const rows = toGridRows(['a', 'b', 'c', 'd', title, 'a', 'e'], 3)

  expect(rows.map((row) => (isTileRow(row) ? [row.firstIndex, ...row.itemIds] : row))).toEqual([
    [0, 'a', 'b', 'c'],
    [3, 'd'],
    title,
    [5, 'a', 'e'],
  ])
  expect(new Set(rows.map((row) => row.key)).size).toBe(rows.length)
})
