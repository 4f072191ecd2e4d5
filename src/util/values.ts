type Nil = null | undefined

export const noop = () => {}

const isNil = (value: unknown): value is Nil => value === null || value === undefined

export const isNotNil = <T>(value: T): value is NonNullable<T> => !isNil(value)

export const isNonNullObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null

/** Numbers and flags are never empty. */
export const isEmpty = (value: unknown) => value === '' || (isNonNullObject(value) && Object.keys(value).length === 0)

export const isEmptyOrNil = (value: unknown) => isNil(value) || isEmpty(value)

export const isNotEmptyOrNil = <T>(value: T): value is NonNullable<T> => !isEmptyOrNil(value)

/** Deep equality of lists, records, messages and dates. */
export function isEqual(a: unknown, b: unknown): boolean {
  if (a === b || Object.is(a, b)) return true
  if (!isNonNullObject(a) || !isNonNullObject(b) || Array.isArray(a) !== Array.isArray(b)) return false
  if (a instanceof Date || b instanceof Date) return a instanceof Date && b instanceof Date && +a === +b
  const keys = Object.keys(a)
  return keys.length === Object.keys(b).length && keys.every((key) => Object.hasOwn(b, key) && isEqual(a[key], b[key]))
}

export function mapEntries<Key extends string, Value, Result>(
  record: Record<Key, Value>,
  map: (key: Key, value: Value) => Result,
) {
  const result = {} as Record<Key, Result>
  for (const key of Object.keys(record) as Key[]) result[key] = map(key, record[key])
  return result
}
