/** `compare` answers -1 when the wanted element lies after the given one, 1 when before, 0 when it is the one. */
export function binarySearchIndex<T>(
  list: readonly T[],
  compare: (element: T) => number,
  lower = 0,
  upper = list.length - 1,
): number | undefined {
  const middle = Math.floor((lower + upper) / 2)
  const element = list[middle]
  if (lower > upper || element === undefined) return undefined
  const order = compare(element)
  if (order === -1) return binarySearchIndex(list, compare, middle + 1, upper)
  if (order === 1) return binarySearchIndex(list, compare, lower, middle - 1)
  return order === 0 ? middle : undefined
}
