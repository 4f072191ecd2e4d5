/** The list must be in ascending order of the key. */
export function binarySearch<T, Key extends keyof T>(list: readonly T[], key: Key, value: T[Key]): T | undefined {
  let low = 0
  let high = list.length - 1
  while (low <= high) {
    const middle = (low + high) >>> 1
    const element = list[middle]
    if (!element || element[key] === value) return element
    if (element[key] < value) low = middle + 1
    else high = middle - 1
  }
  return undefined
}
