/*
 * Builds the rows of the brand list as plain data and finds section headers among them. The index
 * has its brands grouped under titles, and browsingRows puts the chosen, "any" and suggested rows
 * before it. The header search depends on exactly that order.
 */
import type { api } from '@/schema/api'
import { binarySearchIndex } from '@/util/binarySearchIndex'

export type IndexRow = { kind: 'header'; title: string } | { kind: 'brand'; brand: api.ItemBrand }

/**
 * Chosen brands need a kind of their own: findSectionHeader takes a "brand" row for part of the
 * index, and such rows at the top would break its search.
 */
export type BrandRow =
  IndexRow | { kind: 'selected-brand' | 'suggestion'; brand: api.ItemBrand } | { kind: 'any-brand' | 'request-brand' }

export type BrandSelection =
  { kind: 'brand'; id: number } | { kind: 'request'; name: string } | { kind: 'none' | 'any' }

export const SECTION_TITLES = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ#']

function sectionOf({ name }: api.ItemBrand) {
  // An empty name gives an empty initial, which is no title, so it falls under "#".
  const initial = name.charAt(0).toUpperCase()
  return SECTION_TITLES.includes(initial) ? initial : '#'
}

export function createAlphabeticalSections(brands: readonly api.ItemBrand[]): IndexRow[] {
  // Every title gets its header, even with no brands to follow. A Map keeps the order of
  // insertion, so flattening it gives A to Z and then "#".
  const sections = new Map(SECTION_TITLES.map((title): [string, IndexRow[]] => [title, [{ kind: 'header', title }]]))
  // Compares lower-cased names by character code, not by the rules of a language, so "ßeta" comes
  // before "Écru".
  const sorted = brands
    .map((brand) => ({ brand, name: brand.name.toLowerCase() }))
    .sort((a, b) => Number(a.name > b.name) - Number(a.name < b.name))
  for (const { brand } of sorted) sections.get(sectionOf(brand))?.push({ kind: 'brand', brand })
  return [...sections.values()].flat()
}

export function findSectionHeader(rows: readonly BrandRow[], title: string) {
  const orderOf = (section: string) => Math.sign(SECTION_TITLES.indexOf(section) - SECTION_TITLES.indexOf(title))
  // Negative means the row stands before the wanted header, positive after it, and only the header
  // itself gives 0. For "B": "alpha" gives -1, the header "B" 0, "Beta" 0 and therefore 1, the
  // header "C" 1.
  return binarySearchIndex(rows, (row) => {
    if (row.kind === 'header') return orderOf(row.title)
    // A brand stands after the header of its section; all other rows stand before the index.
    return row.kind === 'brand' ? orderOf(sectionOf(row.brand)) || 1 : -1
  })
}

export function browsingRows(
  selected: readonly api.ItemBrand[],
  suggested: readonly api.ItemBrand[],
  index: readonly IndexRow[],
): BrandRow[] {
  return [
    ...selected.map((brand) => ({ kind: 'selected-brand', brand }) as const),
    { kind: 'any-brand' },
    ...suggested.map((brand) => ({ kind: 'suggestion', brand }) as const),
    ...index,
  ]
}

/** With `requestedName`, the row that asks for that brand ends the list, unless the brand exists. */
export function searchRows(results: readonly api.ItemBrand[], requestedName = ''): BrandRow[] {
  const rows: BrandRow[] = results.map((brand) => ({ kind: 'brand', brand }))
  const name = requestedName.trim().toLowerCase()
  // Compared without case or outer spaces, so "bETA " counts as the existing "Beta", and a blank
  // name asks for nothing.
  const isNew = name !== '' && !results.some((brand) => brand.name.toLowerCase() === name)
  return isNew ? [...rows, { kind: 'request-brand' }] : rows
}

/**
 * One brand can be chosen, suggested and in the index at once, so the kind is part of the key; the
 * id alone would repeat.
 */
export function keyExtractor(row: BrandRow) {
  if (row.kind === 'header') return `header-${row.title}`
  if (row.kind === 'selected-brand') return `${row.kind}-${row.brand.id}-selected`
  return 'brand' in row ? `${row.kind}-${row.brand.id}` : row.kind
}
