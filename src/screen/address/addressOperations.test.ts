import { expect, test } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { findDefaultAddress } from '@/core/address/addressSelectors'
import { getDeliverAddresses, setDefaultDeliverAddress } from '@/core/api/endpoints/address'
import { checkoutSlice } from '@/core/checkout/checkoutSlice'
import { makeSelectDeliverAddress } from '@/core/checkout/deliverySelectors'
import { api } from '@/schema/api'
import { saveAddress } from './addressOperations'

const ANA = 'ana@example.com'
const [SAVE, RESTORE] = ['/v1/address/deliver', '/v1/address/deliver/*/default']

async function startWithAddresses() {
  const app = await startTestApp({ signedInAs: ANA })
  const { addresses } = await app.dispatch(getDeliverAddresses()).unwrap()
  const other = addresses.find(({ isDefault }) => !isDefault)
  const shownDefault = () => findDefaultAddress(app.getState().entity.deliverAddresses)?.address1
  return {
    app,
    shownDefault,
    async savedDefault() {
      await app.dispatch(getDeliverAddresses())
      return shownDefault()
    },
    save(changes: object) {
      const data = new api.DeliverAddressAddRequest({ ...other, address1: '7 Otter Lane', ...changes })
      return app.dispatch(saveAddress({ data, saved: other, keepsDefault: true }))
    },
  }
}

test.each([
  ['a new address', { id: undefined }],
  ['a corrected one', {}],
])('%s can leave orders to the default one, which never changes on the phone', async (_, changes) => {
  const { app, save, shownDefault, savedDefault } = await startWithAddresses()
  await app.control.addFault({ kind: 'hold', path: RESTORE, times: 1 })
  const saving = save(changes)
  await expect.poll(() => app.control.requests({ path: RESTORE })).toHaveLength(1)
  expect(shownDefault()).toBe('118 Alder Street')
  await app.control.releaseAnswers()
  const { addresses } = await saving.unwrap()
  expect(addresses.find(({ isDefault }) => isDefault)?.address1).toBe('7 Otter Lane')
  expect(await savedDefault()).toBe('118 Alder Street')
})

test('the default address stays after a lost answer, and a second try follows a failed first one', async () => {
  const { app, save, savedDefault } = await startWithAddresses()
  await app.control.addFault({ kind: 'lose', method: 'POST', path: SAVE, times: 1 })
  expect((await save({})).meta.requestStatus).toBe('rejected')
  await expect.poll(savedDefault).toBe('118 Alder Street')

  await app.control.addFault({ kind: 'crash', path: RESTORE, times: 1 })
  expect((await save({ id: undefined, address1: '8 Otter Lane' })).meta.requestStatus).toBe('rejected')
  await save({ id: undefined, address1: '8 Otter Lane' }).unwrap()
  expect(await savedDefault()).toBe('118 Alder Street')
  expect(Object.keys(app.getState().entity.deliverAddresses)).toHaveLength(3)
})

test('a default address that another phone has deleted gives way to the saved one', async () => {
  const { app, save, shownDefault, savedDefault } = await startWithAddresses()
  const id = Object.values(app.getState().entity.deliverAddresses).find(({ isDefault }) => !isDefault)?.id ?? 0
  await app.dispatch(setDefaultDeliverAddress({ id })).unwrap()
  const { token } = await app.control.signIn(ANA)
  const headers = { Authorization: `Bearer ${token.accessToken}` }
  await fetch(`${app.backend.origin}${SAVE}/${id}`, { method: 'DELETE', headers })
  await save({ id: undefined }).unwrap()
  expect(shownDefault()).toBe('7 Otter Lane')
  expect(await savedDefault()).toBe('7 Otter Lane')
})

test('an open order goes to the address it showed, even if the default one can’t be restored', async () => {
  const { app, save, savedDefault } = await startWithAddresses()
  app.dispatch(checkoutSlice.actions.start({ id: 'cart', args: { type: 'cart' } }))
  await app.control.addFault({ kind: 'drop', path: RESTORE })
  await save({ id: undefined })
  expect(await savedDefault()).toBe('7 Otter Lane')
  expect(makeSelectDeliverAddress()(app.getState(), { id: 'cart' })?.address1).toBe('118 Alder Street')
})
