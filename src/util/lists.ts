/**
 * Small helpers that build, cut and filter lists and turn elements into text keys. They return new
 * values and leave the given list as it is.
 */
export const arrayOfSize = (size: number) => Array.from({ length: Math.max(0, size) }, (_, index) => index)

/**
 * Five elements in twos give ceil(5 / 2) = 3 pieces, the last with one element; an empty list
 * gives no pieces.
 */
export const splitArray = <T>(list: readonly T[], size: number): T[][] =>
  arrayOfSize(Math.ceil(list.length / size)).map((chunk) => list.slice(chunk * size, (chunk + 1) * size))

/**
 * The first element of each key stays, in the order of the list.
 */
export function uniqBy<T>(keyOf: (element: T) => unknown, list: readonly T[]): T[] {
  const seen = new Set<unknown>()
  return list.filter((element) => {
    const key = keyOf(element)
    // `add` returns the set, which is truthy, so a new key is noted and its element kept in one
    // step.
    return !seen.has(key) && seen.add(key)
  })
}

/** The earliest of equal values wins. */
export const minBy = <T>(list: readonly T[], field: keyof T): T | undefined =>
  list.length === 0 ? undefined : list.reduce((held, next) => (next[field] < held[field] ? next : held))

export const itemAsKey = (item: unknown) => String(item)

export const itemIdAsKey = (item: { id?: unknown }) => String(item.id)

export const indexAsKey = (_item: unknown, index: number) => String(index)
