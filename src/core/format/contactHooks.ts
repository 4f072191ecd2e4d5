/*
 * Hands the contact and zip code functions to components. What needs no country is a module-level
 * object, the same at every draw; the zip and address formats are bound to the current country and
 * memoized, so they change identity only with it.
 */
import { useMemo } from 'react'
import { type Address, formatAddress, formatName, formatPhoneNumber, validateEmail } from './contact'
import { useLocalization } from './useLocalization'
import { formatZipCode, parseZipCode, ZIP_CODE_RULES, type ZipCodeComponents } from './zipCode'

const nameFormat = { format: formatName }
const phoneNumberFormat = { format: formatPhoneNumber }
const emailValidation = { validate: validateEmail }

export const useNameFormat = () => nameFormat
export const usePhoneNumberFormat = () => phoneNumberFormat
export const useEmailValidate = () => emailValidation

/**
 * One lookup serves both hooks below, so the input length and the typing help follow the same
 * country.
 */
const useZipCodeRules = () => ZIP_CODE_RULES[useLocalization().countryCode]

export const useMaxInputLength = () => useZipCodeRules().maxInputLength
export const useAssistZipInput = () => useZipCodeRules().assistUserInput

export function useZipCodeFormat() {
  const { countryCode } = useLocalization()
  return useMemo(
    () => ({
      format: (components: ZipCodeComponents) => formatZipCode(components, countryCode),
      parse: (text: string) => parseZipCode(text, countryCode),
    }),
    [countryCode],
  )
}

export function useAddressFormat() {
  const { countryCode } = useLocalization()
  return useMemo(() => ({ format: (address: Address) => formatAddress(address, countryCode) }), [countryCode])
}
