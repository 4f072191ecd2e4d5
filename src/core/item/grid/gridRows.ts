import type { ReactElement } from 'react'

/** Something that takes the whole width between rows of tiles: a title, a carousel, a banner. */
type GridBlock = { key: string; element: ReactElement }

/** An item's id, or a block. */
export type GridEntry = string | GridBlock

export type TileRow = {
  key: string
  itemIds: string[]
  /** Where the row's first item stands among the entries. */
  firstIndex: number
}

export type GridRow = TileRow | GridBlock

export const isTileRow = (row: GridRow) => 'itemIds' in row

/** Cuts the ids into rows; a block ends the row before it. */
export function toGridRows(entries: readonly GridEntry[], itemsPerRow: number) {
  const rows: GridRow[] = []
  for (const [index, entry] of entries.entries()) {
    const last = rows.at(-1)
    if (typeof entry !== 'string') rows.push(entry)
    else if (last && isTileRow(last) && last.itemIds.length < itemsPerRow) last.itemIds.push(entry)
    else rows.push({ key: `row ${rows.length}`, itemIds: [entry], firstIndex: index })
  }
  return rows
}
