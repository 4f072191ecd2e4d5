/*
 * Grades passwords for sign-up, reset and the strength prompt. strengthOf tests from the weakest
 * case upwards and returns at the first match, so each test relies on the ones before it.
 */
import { api } from '../../src/schema/api.ts'

const { STRENGTH_WEAK, STRENGTH_MODERATE, STRENGTH_STRONG } = api.PasswordStrength.Strength

/**
 * The order decides which kinds the advice names first. Letters outside a to z, such as "é", count
 * as symbols.
 */
const KINDS_OF_CHARACTERS = [
  { name: 'a number', pattern: /\d/ },
  { name: 'a symbol', pattern: /[^a-z\d]/i },
  { name: 'an uppercase letter', pattern: /[A-Z]/ },
  { name: 'a lowercase letter', pattern: /[a-z]/ },
]

export const lengthFaultOf = ({ length }: string) =>
  length < 6 || length > 128 ? 'Use 6 to 128 characters for your password.' : undefined

/** `names` are the user's own, which a stranger would try first. */
export function strengthOf(password: string, names: string[]) {
  const verdict = (strength: api.PasswordStrength.Strength, suggestion = '') =>
    new api.PasswordStrength({ strength, suggestion })
  const missing = KINDS_OF_CHARACTERS.filter(({ pattern }) => !pattern.test(password))
  const kinds = KINDS_OF_CHARACTERS.length - missing.length
  const ownWords = names.map((name) => name.toLowerCase().replace(/@.*/, '')).filter((word) => word.length > 3)

  if (password.length < 8) return verdict(STRENGTH_WEAK, 'Use at least 8 characters.')
  if (ownWords.some((word) => password.toLowerCase().includes(word))) {
    return verdict(STRENGTH_WEAK, 'Leave out your name and your email address.')
  }
  if (kinds === 1 && password.length < 16) return verdict(STRENGTH_WEAK, 'Mix letters with numbers or symbols.')
  // Sixteen or more characters of one kind also end up here, with three kinds missing, of which
  // two are named.
  if (kinds < 3) {
    const advice = missing.slice(0, 2).map(({ name }) => name)
    return verdict(STRENGTH_MODERATE, `Add ${advice.join(' or ')} to make it stronger.`)
  }
  if (password.length < 12) return verdict(STRENGTH_MODERATE, 'Add a few more characters to make it stronger.')
  return verdict(STRENGTH_STRONG)
}

export const isWeak = ({ strength }: api.PasswordStrength) => strength === STRENGTH_WEAK
