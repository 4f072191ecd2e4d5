import { expect, test } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { findDefaultAddress } from '@/core/address/addressSelectors'
import { getDeliverAddresses, updateDeliverAddress } from '@/core/api/endpoints/address'
import { getOrderReceipt } from '@/core/api/endpoints/order'
import { getOrderStatusDetails } from '@/core/api/endpoints/orderStatus'
import { printLabel } from '@/core/api/endpoints/shipping'
import { confirmAddressReturnTransaction } from '@/core/api/endpoints/transaction'
import { api } from '@/schema/api'
import { runOrderAction } from './orderOperations'
import { selectIsOrderBlocked, selectOrder, senderOf } from './orderStatusSlice'

async function openSale() {
  const app = await startTestApp({ signedInAs: 'ben@example.com' })
  const [order] = await app.control.findOrders({ seller: 'ben@example.com', state: 'paid' })
  if (!order) throw new Error('Ben has no fresh sale')
  const load = () => app.dispatch(getOrderStatusDetails({ id: order.itemId }))
  await load()
  return { app, order, load }
}

test('an order takes one action at a time, whatever loads meanwhile and however the action ends', async () => {
  const { app, order, load } = await openSale()
  const run = (action: () => Promise<string>) => app.dispatch(runOrderAction(String(order.id), action))
  const first = Promise.withResolvers<string>()
  const running = run(() => first.promise)
  await load()
  expect(selectIsOrderBlocked(app.getState(), order.itemId)).toBe(true)
  expect(await run(async () => 'second')).toBeUndefined()

  first.reject(new Error('Broken'))
  await expect(running).rejects.toThrow('Broken')
  expect(await run(async () => 'third')).toBe('third')
  expect(selectIsOrderBlocked(app.getState(), order.itemId)).toBe(false)
})

test('a failed load keeps the order, but one that finds it canceled drops it', async () => {
  const { app, order, load } = await openSale()
  await app.control.addFault({ kind: 'crash', path: '/v1/order_status/*', times: 1 })
  await load()
  expect(selectOrder(app.getState(), order.itemId)?.trueState).toBe('paid')
  await app.control.moveOrder({ id: order.id, step: 'cancel' })
  await load()
  expect(selectOrder(app.getState(), order.itemId)).toBeUndefined()
})

test('the buyer’s address stays with the order and doesn’t join the seller’s own', async () => {
  const { app, order } = await openSale()
  await app.dispatch(getOrderReceipt({ itemId: order.itemId }))
  expect(selectOrder(app.getState(), order.itemId)?.deliverAddresses[order.address.id]?.address1).toBe(
    order.address.address1,
  )
  expect(app.getState().entity.deliverAddresses[order.address.id]).toBeUndefined()
})

test('a label is printed with the address that the order’s page shows, or not at all', async () => {
  const { app, order, load } = await openSale()
  const print = () => {
    const held = selectOrder(app.getState(), order.itemId)
    const data = new api.PostShippingLabelPrintRequest({ orderId: String(order.id) })
    return app.dispatch(printLabel({ data, address: held && senderOf(held) }))
  }
  const place = { address1: '7 Otter Lane', city: 'San Francisco', prefecture: 'CA', zipCode1: '94103' }
  const moved = new api.DeliverAddressAddRequest({ ...place, firstName: 'Ben', familyName: 'Okafor' })
  await app.dispatch(updateDeliverAddress({ data: moved })).unwrap()
  await expect(print().unwrap()).rejects.toMatchObject({ status: 409 })
  await load()
  await print().unwrap()
})

test('a return goes to the address that the seller has confirmed, or to none yet', async () => {
  const { app, order } = await openSale()
  const { control, dispatch, getState } = app
  for (const step of ['prepare', 'ship', 'deliver', 'requestReturn'] as const)
    await control.moveOrder({ id: order.id, step })
  await dispatch(getDeliverAddresses()).unwrap()
  const seen = findDefaultAddress(getState().entity.deliverAddresses)
  const data = new api.PostTransactionReturnConfirmAddressRequest({ orderId: String(order.id), addressId: seen?.id })
  const confirm = (address = seen) => dispatch(confirmAddressReturnTransaction({ data, address })).unwrap()

  const moved = new api.DeliverAddressAddRequest({ ...seen, address1: '9 Cedar Road' })
  await dispatch(updateDeliverAddress({ data: moved })).unwrap()
  await expect(confirm()).rejects.toThrow('9 Cedar Road')
  await confirm(findDefaultAddress(getState().entity.deliverAddresses))
  expect(await control.findOrders({ itemId: order.itemId })).toMatchObject([
    { returnAddress: { address1: '9 Cedar Road' } },
  ])
})
