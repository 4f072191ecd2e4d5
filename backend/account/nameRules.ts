export const MAX_NAME_LENGTH = 20
const LONGEST_GREETED_NAME = 30

/** The letters of our name, each with the characters that look like it. */
const LETTERS = ['[vνѵᴠ]', '[e3€еεєξᴇ]', '[nηνпиɴ]', '[dԁᴅ]', '[a4@аαλʌᴀ]', '[rгяʀ]', '[o0оοσᴏ]']
const SPACED = LETTERS.join(' *')
/** Spelled with spaces, our name counts only where it begins or ends a word: "Steven Da Rosa" holds it by chance. */
const OUR_NAME = new RegExp(`${LETTERS.join('')}|(?<![^ ])${SPACED}|${SPACED}(?![^ ])`)

const evenedOut = (name: string) =>
  name
    .normalize('NFKD')
    .toLowerCase()
    .replace(/[^\p{L}\p{N}@€ ]/gu, '')

export function nameFaultOf(name: string) {
  if (name.length < 3 || name.length > MAX_NAME_LENGTH) return 'Use 3 to 20 characters for your display name.'
  return OUR_NAME.test(evenedOut(name)) ? 'Only our own team is called Vendaro. Please choose another name.' : undefined
}

/** For a mail to a stranger: whatever could be an advertisement or a link is no name. */
export const plainNameOf = (name: string) =>
  name.length <= LONGEST_GREETED_NAME && /^\p{L}[\p{L}\p{M} '’-]*$/u.test(name) ? name : undefined
