import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { withBackend } from '../testing.ts'
import { taxPercentAt } from './zipCodes.ts'

const backend = withBackend()
const { Status } = api.DeliverAddressVerifyResponse

const ADDRESS = {
  firstName: 'Nia',
  familyName: 'Cole',
  address1: '7 Carlsbad Road',
  city: 'Oakland',
  prefecture: 'CA',
  zipCode1: '94607',
}

async function as(email: string) {
  const { token } = await backend.control.signIn(email)
  const sending = (fields: object) => ({ token, body: new api.DeliverAddressAddRequest({ ...ADDRESS, ...fields }) })
  const addresses = async (signature: string, fields?: object) =>
    (await backend.call(signature, api.DeliverAddressListResponse, fields ? sending(fields) : { token })).addresses
  return {
    token,
    sending,
    list: () => addresses('GET /v1/address/deliver'),
    save: (fields: object) => addresses('POST /v1/address/deliver', fields),
  }
}

test.each([
  [{}, Status.STATUS_OK, true],
  [{ address1: '7 Fixby Road' }, Status.STATUS_MODIFIED, true],
  [{ address1: '7 Warner St' }, Status.STATUS_WARNING, false],
  [{ prefecture: 'OR' }, Status.STATUS_WARNING, false],
  [{ prefecture: 'OR', forceToRegister: true }, Status.STATUS_WARNING, true],
  [{ address1: '7 Badger Lane', forceToRegister: true }, Status.STATUS_INVALID, false],
  [{ firstName: ' ' }, Status.STATUS_INVALID, false],
])('an address with %o', async (fields, status, isSaved) => {
  const user = await as('new@example.com')
  const verdict = await backend.call(
    'POST /v1/address/deliver/verify',
    api.DeliverAddressVerifyResponse,
    user.sending(fields),
  )
  expect(verdict.status).toBe(status)
  expect(await user.save(fields).catch(() => [])).toHaveLength(isSaved ? 1 : 0)
})

test.each([
  ['94103', 'OR', 8],
  ['00501', 'OR', 8.875],
  ['59001', 'CA', 8],
  ['59001', 'MT', 0],
])('the ZIP code %s with the state %s is taxed at %d percent', (zipCode, state, percent) => {
  expect(taxPercentAt({ zipCode, state })).toBe(percent)
})

test('there is always one default, a repeat adds nothing, and strangers change nothing', async () => {
  const ana = await as('ana@example.com')
  await ana.save({})
  const saved = await ana.save({})
  expect(saved.map(({ isDefault }) => isDefault)).toEqual([false, false, true])

  const id = saved.at(-1)?.id
  const cora = await as('cora@example.com')
  // For her it is an address that has been deleted, so she gets a new one.
  expect(await cora.save({ id, firstName: 'Cora' })).toHaveLength(2)
  expect(await ana.list()).toEqual(saved)
  expect(await backend.refusal(`DELETE /v1/address/deliver/${id}`, cora)).toMatchObject({ status: 404 })

  await backend.call(`DELETE /v1/address/deliver/${id}`, api.Empty, ana)
  expect((await ana.list()).map(({ isDefault }) => isDefault)).toEqual([false, true])
})

test('the address of an open offer can’t be deleted, and that of an ended one can', async () => {
  const user = await as('cora@example.com')
  const { id: itemId } = await backend.control.listItem({ seller: 'ben@example.com', name: 'Lamp', price: 4000 })
  const offer = await backend.control.makeOffer({ buyer: 'cora@example.com', itemIds: [itemId], price: 3000 })
  const path = `DELETE /v1/address/deliver/${offer.address?.id}`
  expect(await backend.refusal(path, user)).toMatchObject({ message: expect.stringContaining('open offer') })
  await backend.call(`POST /v1/offer/${offer.id}/decline`, api.Empty, {
    token: (await backend.control.signIn('ben@example.com')).token,
  })
  await backend.call(path, api.Empty, user)
})
