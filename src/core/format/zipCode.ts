/**
 * Splits, joins and helps to type ZIP codes by rules kept per country.
 */
export type ZipCodeComponents = { zipCode1: string; zipCode2?: string }

export const ZIP_CODE_RULES = {
  US: {
    separator: '-',
    pattern: /^(\d{5})-?(\d{4})?$/,
    minInputLength: 5,
    maxInputLength: 10,
    assistUserInput(previous: string, text: string) {
      // A sixth digit brings in the dash: '123456' becomes '12345-6'.
      if (/^\d{6,9}$/.test(text)) return `${text.slice(0, 5)}-${text.slice(5)}`
      // Deleting the last extension digit, from '12345-6' to '12345-', takes the dash away as
      // well.
      const hasDeletedExtension = /^\d{5}-\d{1,4}$/.test(previous) && /^\d{5}-$/.test(text)
      return hasDeletedExtension ? text.slice(0, 5) : text
    },
  },
}

export type CountryCode = keyof typeof ZIP_CODE_RULES

export const formatZipCode = ({ zipCode1, zipCode2 }: ZipCodeComponents, country: CountryCode) =>
  [zipCode1, zipCode2].filter(Boolean).join(ZIP_CODE_RULES[country].separator)

export function parseZipCode(text: string, country: CountryCode): ZipCodeComponents | undefined {
  // Without a match exec gives null, and the empty array leaves both parts undefined.
  const [, zipCode1, zipCode2] = ZIP_CODE_RULES[country].pattern.exec(text) ?? []
  return zipCode1 ? { zipCode1, zipCode2 } : undefined
}
