import { generateKeyPairSync, privateDecrypt } from 'node:crypto'
import { expect, test, vi } from 'vitest'
import { buildSettings } from '@/platform/buildSettings'
import { formatForAPI, matchMessageToField, typeBirthday } from './cipForm'

test.each([
  ['1', '12', '12/'],
  ['12/3', '12/31', '12/31/'],
  ['12/3', '12/', '12'],
  ['12', '123', '12/3'],
  ['12/', '12//', '12/'],
  ['12/', '12/x', '12/'],
  ['', '01021990', '01/02/1990'],
  ['1', '1/', '01/'],
  ['', '1/2/1990', '01/02/1990'],
  ['12/31/1990', '2/31/1990', '2/31/1990'],
  ['01/02/1990', '01/02/19901', '01/02/1990'],
])('a birthday "%s" changed to "%s" reads "%s"', (previous, typed, shown) => {
  expect(typeBirthday(previous, typed)).toBe(shown)
})

test.each([
  ['Check your city and your state.', 'state'],
  ['Check your ZIP code.', 'zipCode'],
  ['Check your zip code.', undefined],
])('"%s" belongs to the field %s', (message, field) => {
  expect(matchMessageToField(message)).toBe(field)
})

test('only the holder of the private key can read the digits of the SSN', async () => {
  const { publicKey, privateKey } = generateKeyPairSync('rsa', { modulusLength: 2048 })
  const pem = String(publicKey.export({ type: 'spki', format: 'pem' }))
  vi.spyOn(buildSettings, 'VENDARO_PUBLIC_KEY', 'get').mockReturnValue(pem)
  const place = { address1: '1 Elm St', address2: '', city: 'Chicago', state: 'IL', zip: '60601' }
  const person = { firstName: 'Chen', lastName: 'Wu', birthday: '01/02/1990', ssnLast4: '6789' }

  const request = await formatForAPI({ ...place, ...person, zipCodeComponents: { zipCode1: '60601' } })
  expect(request).toMatchObject({ birthday: '19900102', zipCode1: '60601' })
  const cipher = Buffer.from(request.ssnLast4, 'base64')
  expect(String(privateDecrypt({ key: privateKey, oaepHash: 'sha256' }, cipher))).toBe('6789')
})
