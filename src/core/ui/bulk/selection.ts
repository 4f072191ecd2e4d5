/** The keys of the chosen rows, in the order they were chosen. */
export type Selection = ReadonlySet<string>

export function toggleKey(selection: Selection, key: string): Selection {
  const next = new Set(selection)
  if (!next.delete(key)) next.add(key)
  return next
}

/** Drops the keys whose rows are gone; the same selection while all are there. */
export function keepPresentKeys(selection: Selection, rowKeys: readonly string[]): Selection {
  const present = new Set(rowKeys)
  const kept = [...selection].filter((key) => present.has(key))
  return kept.length === selection.size ? selection : new Set(kept)
}
