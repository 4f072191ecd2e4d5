import { expect, test } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { findDefaultAddress } from '@/core/address/addressSelectors'
import { getDeliverAddresses, updateDeliverAddress } from '@/core/api/endpoints/address'
import { getAvailableLocalPickupTimes, postConfirmedLocalPickupTime } from '@/core/api/endpoints/local'
import { api } from '@/schema/api'

const [ANA, BEN] = ['ana@example.com', 'ben@example.com']

test('a driver is booked only for the address that the seller saw', async () => {
  const { control, dispatch, getState } = await startTestApp({ signedInAs: BEN })
  const { id: itemId } = await control.listItem({ seller: BEN, name: 'Brass lamp', isLocal: true })
  const { id } = await control.placeOrder({ buyer: ANA, itemIds: [itemId], isLocal: true })
  const orderId = String(id)
  const { availableTimeWindows } = await dispatch(getAvailableLocalPickupTimes({ orderId })).unwrap()
  const data = new api.PostLocalTransactionConfirmPickupTimeRequest({
    pickupTimeWindow: availableTimeWindows[0],
    itemSize: api.LocalItemSize.ITEM_SIZE_SMALL,
  })
  await dispatch(getDeliverAddresses()).unwrap()
  const address = () => findDefaultAddress(getState().entity.deliverAddresses)
  const book = (seen = address()) => dispatch(postConfirmedLocalPickupTime({ orderId, data, address: seen }))

  const seen = address()
  const moved = new api.DeliverAddressAddRequest({ ...seen, address1: '9 Cedar Road' })
  await dispatch(updateDeliverAddress({ data: moved })).unwrap()
  await expect(book(seen).unwrap()).rejects.toThrow('9 Cedar Road')
  await book()
  // A repeat after a lost answer.
  await dispatch(updateDeliverAddress({ data: new api.DeliverAddressAddRequest({ ...seen }) })).unwrap()
  await book(seen).unwrap()
  expect((await control.findOrders({ seller: BEN }))[0]).toMatchObject({ senderAddress: { address1: '9 Cedar Road' } })
})
