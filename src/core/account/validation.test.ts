import { expect, test } from 'vitest'
import { isMaskedPhoneNumber, validatePassword, validatePhoneNumber, validateUsername } from './validation'

test.each([
  {
    validate: validatePassword,
    valid: ['x'.repeat(6), 'x'.repeat(128), '😀😀😀'],
    invalid: ['x'.repeat(5), 'x'.repeat(129)],
  },
  { validate: validateUsername, valid: ['Ana', ` ${'x'.repeat(20)}`], invalid: ['Al ', '   ', 'x'.repeat(21)] },
  {
    validate: validatePhoneNumber,
    valid: ['(415) 555-0100'],
    invalid: ['', '(415) 555-010', '41555501000', '(015) 555-0100'],
  },
])('$validate.name keeps to its bounds', ({ validate, valid, invalid }) => {
  expect([...valid, ...invalid].filter((text) => validate(text) === undefined)).toEqual(valid)
})

test('a masked phone number is told by its end', () => {
  const phones = ['(***) ***-0104', 'Sent to (***) ***-0104']
  const others = ['(***) ***-010', '(***)***-0104', '(***) ***-0104.', 'a***@example.com', undefined]
  expect([...phones, ...others].filter(isMaskedPhoneNumber)).toEqual(phones)
})
