const ELLIPSIS = '...'

/** White space counts as content. */
export const isBlank = (text: string | null | undefined): text is '' | null | undefined => !text

export const isNotBlank = (text: string | null | undefined): text is string => !isBlank(text)

export const isNumber = (text: string) => /^[0-9]+$/.test(text)

export const capitalize = (text: string) => text.charAt(0).toUpperCase() + text.slice(1)

/** As "m1234-567-8901". */
export const formatItemId = (id: string) => id.replace(/^m(\d{4})(\d{3})(\d{4})$/, 'm$1-$2-$3')

/** Only two words are a first name and a surname: "The Closet" and "Mia and Tom" are whole as they stand. */
export const toFirstName = (name: string) => name.replace(/^(?!the )([^ ]+) [^ ]+$/i, '$1')

export const escapeRegExp = (text: string) => text.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&')

export function truncate({ length }: { length: number }, text: string) {
  const characters = [...text]
  if (characters.length <= length) return text
  if (length <= ELLIPSIS.length) return characters.slice(0, length).join('')
  return characters.slice(0, length - ELLIPSIS.length).join('') + ELLIPSIS
}

export function toURL(address: string | URL | null | undefined, base?: string): URL | undefined {
  if (typeof address !== 'string') return address ?? undefined
  try {
    return new URL(address, base)
  } catch {
    return undefined
  }
}
