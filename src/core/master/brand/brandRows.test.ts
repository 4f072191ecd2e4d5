/*
 * Checks the row builders without drawing anything: the order of the index, the search for its
 * headers and the condition for the request row.
 */
import { expect, test } from 'vitest'
import { api } from '@/schema/api'
import {
  type BrandRow,
  browsingRows,
  createAlphabeticalSections,
  findSectionHeader,
  SECTION_TITLES,
  searchRows,
} from './brandRows'

/**
 * An accented letter, a digit, an empty name and "ß" all belong under "#"; the upper case of "ß"
 * is "SS", which is no title. "alpha" and "ALPHA" are equal to the sort and keep this order.
 */
const brands = ['zeta', 'alpha', 'Beta', '9 lives', 'Écru', 'apex', '', 'ALPHA', 'ßeta'].map(
  (name, id) => new api.ItemBrand({ id, name }),
)

const labelOf = (row: BrandRow) => ('title' in row ? row.title : 'brand' in row ? row.brand.name : row.kind)

test('the index has every letter, brands in order whatever their case, and all others last', () => {
  expect(createAlphabeticalSections(brands).map(labelOf)).toEqual([
    ...['A', 'alpha', 'ALPHA', 'apex', 'B', 'Beta'],
    ...'CDEFGHIJKLMNOPQRSTUVWXY',
    ...['Z', 'zeta', '#', '', '9 lives', 'ßeta', 'Écru'],
  ])
})

test('the letter bar finds each header behind chosen and suggested brands', () => {
  // With all nine brands chosen and suggested as well, 19 rows stand before the first header.
  const rows = browsingRows(brands, brands, createAlphabeticalSections(brands))
  const found = SECTION_TITLES.map((title) => rows[findSectionHeader(rows, title) ?? -1])
  expect(found).toEqual(SECTION_TITLES.map((title) => ({ kind: 'header', title })))
})

test.each([
  ['Bet', true],
  ['bETA ', false],
  ['  ', false],
  [undefined, false],
])('for the name "%s" a request is offered: %s', (name, isOffered) => {
  expect(searchRows(brands, name).at(-1)?.kind === 'request-brand').toBe(isOffered)
})
