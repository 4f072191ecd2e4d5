import type { ZipCodeComponents } from '@/core/format/zipCode'
import { buildSettings } from '@/platform/buildSettings'
import { RSA } from '@/platform/rsa'
import { api } from '@/schema/api'
import { addressFormIncomplete } from '@/util/addressFormIncomplete'

export type CipTextField =
  'firstName' | 'lastName' | 'address1' | 'address2' | 'zip' | 'city' | 'state' | 'birthday' | 'ssnLast4'
export type CipFields = Record<CipTextField, string> & { zipCodeComponents: ZipCodeComponents | undefined }

/** The backend names the field only in its sentence. The first pattern that occurs counts. */
const cipFieldErrorPatterns = [
  ['state', 'your state'],
  ['dob', 'your date of birth'],
  ['ssn', 'your SSN'],
  ['zipCode', 'your ZIP code'],
  ['lastName', 'your last name'],
  ['firstName', 'your first name'],
  ['city', 'your city'],
  ['address', 'your address'],
] as const

export type CipErrorKey = (typeof cipFieldErrorPatterns)[number][0]
export type CipFormErrors = { errorsPresent: boolean; fields: Partial<Record<CipErrorKey, string>> }

export const matchMessageToField = (message: string) =>
  cipFieldErrorPatterns.find(([, text]) => message.includes(text))?.[0]

const validateSSNLast4 = (text: string) => /\d{4}/.test(text)

const validateFormattedUSDate = (text: string) => /\d{2}\/\d{2}\/\d{4}/.test(text)

export const validateForm = (fields: CipFields) =>
  !addressFormIncomplete(fields) && validateFormattedUSDate(fields.birthday) && validateSSNLast4(fields.ssnLast4)

/** A slash comes by itself after month and day, and goes with the digit that follows it. */
function formatUSDateReducer(previous: string, typed: string) {
  const text = typed.trim()
  if (text.length > previous.length && (text.length === 2 || text.length === 5)) return `${text}/`
  return text.length < previous.length && text.endsWith('/') ? text.slice(0, -1) : text
}

/** The birthday field's next text. A number pad has no slash, so one that was deleted or not pasted is put in. */
export function typeBirthday(previous: string, typed: string) {
  const isLonger = typed.length > previous.length
  const text = typed
    .replace(/[^\d/]/g, '')
    .replace(/\b\d\//g, (short) => (isLonger ? `0${short}` : short))
    .replace(/^(\d\d)(\d)/, '$1/$2')
    .replace(/^(\d\d\/\d\d)(\d)/, '$1/$2')
  return formatUSDateReducer(previous, text).replace(/\/+/g, '/').slice(0, 10)
}

function convertUSDateToServerDate(text: string) {
  const [month, day, year] = text.split('/')
  return `${year}${month}${day}`
}

export async function formatForAPI({ zip: _, zipCodeComponents, birthday, ssnLast4, ...texts }: CipFields) {
  return new api.PostKycVerifyCipRequest({
    ...texts,
    ...zipCodeComponents,
    birthday: convertUSDateToServerDate(birthday),
    ssnLast4: await RSA.encrypt(ssnLast4, buildSettings.VENDARO_PUBLIC_KEY),
  })
}
