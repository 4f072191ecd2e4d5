// On the wire an unset field reads as its zero value.
const isSet = ([, value]: [string, unknown]) => !!value && !(Array.isArray(value) && value.length === 0)

function normalized(value: unknown): unknown {
  // An id may be a number on one side and a text on the other.
  if (typeof value !== 'object' || value === null) return String(value)
  if (Array.isArray(value)) return value.map(normalized)
  const fields = Object.entries(value).filter(isSet)
  return fields.map(([name, field]) => [name, normalized(field)]).sort()
}

/** Short and plain, so that a header can hold it. Equal for equal fields, in the app and in the backend (FNV-1a). */
export function checksumOfShown(shown: object) {
  let hash = 0x811c9dc5
  for (const character of JSON.stringify(normalized(shown))) {
    hash = Math.imul(hash ^ (character.codePointAt(0) ?? 0), 0x01000193)
  }
  return (hash >>> 0).toString(16)
}
