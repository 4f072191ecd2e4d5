/*
 * Checks that hashing one password twice gives different strings, and that a stored hash accepts
 * only the exact password, case included.
 */
import { expect, test } from 'vitest'
import { hashPassword, matchesPassword } from './passwords.ts'

test('a hash is salted and fits only its password', () => {
  const hash = hashPassword('correct horse')
  expect(hashPassword('correct horse')).not.toBe(hash)
  expect(matchesPassword('correct horse', hash)).toBe(true)
  expect(matchesPassword('Correct horse', hash)).toBe(false)
  expect(matchesPassword('', null)).toBe(false)
})
