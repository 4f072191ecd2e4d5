/*
 * Runs a price drop against the test app while the item's price changes behind the seller's back.
 * An outdated proposal has to be refused, and the refusal has to leave the new one in the store,
 * ready to be confirmed.
 */
import { expect, test } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { getItemPriceDrop, dropItemPrice as sendPriceDrop } from '@/core/api/endpoints/item'
import { selectPromotion, setPromoteToPublicState } from './promoteItemSlice'
import { dropItemPrice } from './promoteOperations'

const BEN = 'ben@example.com'

test('a price drops only to what its seller saw, and a refusal brings the new proposal', async () => {
  const { control, dispatch, getState } = await startTestApp({ signedInAs: BEN })
  const { id: itemId } = await control.listItem({ seller: BEN, name: 'Brass lamp', price: 6000 })
  await dispatch(getItemPriceDrop({ itemId })).unwrap()
  // The drop's condition requires LOADED; without this the thunk would not run.
  dispatch(setPromoteToPublicState({ itemId, state: 'LOADED' }))

  await control.changeItem({ id: itemId, price: 5000 })
  await expect(dispatch(dropItemPrice(itemId)).unwrap()).rejects.toThrow('has changed')
  // 90 % of the new price of 5000; the first proposal was 5400, from 6000.
  expect(selectPromotion(getState(), { itemId })?.priceDrop?.droppedPrice).toBe(4500)

  // Another phone that still shows the first proposal.
  await expect(dispatch(sendPriceDrop({ itemId, droppedPrice: 5400 })).unwrap()).rejects.toThrow('has changed')
  await dispatch(dropItemPrice(itemId)).unwrap()
  expect(await control.findItems({ id: itemId })).toMatchObject([{ price: 4500 }])
})
