const MAX_TOP_ITEMS = 17

export const VIEW_ALL = 'view-all'

/** Two cells a column; the last cell leads to all items. */
export function topItemColumns(itemIds: readonly string[]) {
  const cells = itemIds.length > 0 ? [...itemIds.slice(0, MAX_TOP_ITEMS), VIEW_ALL] : []
  return cells.flatMap((_, index) => (index % 2 === 0 ? [cells.slice(index, index + 2)] : []))
}
