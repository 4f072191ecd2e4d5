import { expect, test } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { getDraftItems } from '@/core/api/endpoints/draftItems'
import type { ListingArgs } from '@/core/listing/listingContext'
import { api } from '@/schema/api'
import { requireForm } from '../state/listingSelectors'
import { start, updateBrand, updateShippingClassIds, updateSmartPricing } from '../state/listingSlice'
import { fetchShippingState, retryShippingState } from './deliveryOperations'
import { fetchDraftItem, fetchSellItem } from './fillOperations'
import { fetchSalesFees } from './priceOperations'
import { listItem, saveDraft, updateListing } from './submitOperations'

const BEN = 'ben@example.com'
const DELIVERY = '/v1/shipping/listing/state'
const id = 'form'
const Operation = api.ListingUserOperationType

async function openForm(argsOf: (itemId: string) => ListingArgs) {
  const app = await startTestApp({ signedInAs: BEN })
  const item = await app.control.listItem({ seller: BEN, name: 'Red teapot', hashtags: ['tea'] })
  app.dispatch(start({ id, args: argsOf(item.id), isLiteListing: false }))
  await app.dispatch(fetchSellItem({ id }))
  await app.dispatch(fetchShippingState({ id, operation: Operation.LISTING_USER_OPERATION_UPDATE_SUGGESTION_SEED }))
  await app.dispatch(fetchSalesFees({ id }))
  return { ...app, item, form: () => requireForm(app.getState(), id) }
}

const edit = (itemId: string): ListingArgs => ({ mode: 'edit', itemId })

const sellerPays = () =>
  fetchShippingState({
    id,
    operation: Operation.LISTING_USER_OPERATION_SELECT_SHIPPING_PAYER,
    shippingPayer: new api.ShippingPayer({ id: api.ShippingPayer.Id.SELLER }),
  })

test.each([
  ['relist', { price: 2500, tags: ['tea'], conditionId: 3 }, 1],
  ['resell', { price: 2500, tags: [], conditionId: 0 }, 0],
  ['similar', { price: 0, tags: [], conditionId: 0 }, 0],
] as const)('what a form takes over to %s', async (kind, values, photoCount) => {
  const { form, item } = await openForm((itemId) => ({ mode: 'new', source: { kind, itemId } }))
  expect(form().sellItem).toMatchObject({ name: item.name, categoryId: item.categoryId, ...values })
  expect(form().photos).toHaveLength(photoCount)
})

test('a draft that is opened in a form for an item brings its own delivery', async () => {
  const { dispatch, form } = await openForm((itemId) => ({ mode: 'new', source: { kind: 'relist', itemId } }))
  await dispatch(sellerPays())
  await dispatch(saveDraft(id))
  const { draftItems } = await dispatch(getDraftItems({})).unwrap()
  await dispatch(fetchDraftItem({ id, draftItemId: draftItems[0]?.draftItemId ?? '' }))
  await dispatch(fetchShippingState({ id, operation: Operation.LISTING_USER_OPERATION_UPDATE_SUGGESTION_SEED }))
  expect(form().sellItem.shippingPayerId).toBe(api.ShippingPayer.Id.SELLER)
})

test('the buyer who sells an item on doesn’t take over its smart pricing', async () => {
  const { dispatch, item, getState } = await openForm(edit)
  dispatch(updateSmartPricing({ id, isEnabled: true, floorPrice: 2000 }))
  await dispatch(updateListing(id))
  dispatch(
    start({ id: 'next', args: { mode: 'new', source: { kind: 'resell', itemId: item.id } }, isLiteListing: false }),
  )
  await dispatch(fetchSellItem({ id: 'next' }))
  const { sellItem, smartPricing } = requireForm(getState(), 'next')
  expect([sellItem.isAutoPriceDrop, smartPricing.isEnabled]).toEqual([false, undefined])
})

test('a form for an item that was deleted meanwhile knows it from one that could not load', async () => {
  const { dispatch, control, form, item } = await openForm(edit)
  await control.addFault({ kind: 'crash', path: '/v1/item/*', times: 1 })
  await dispatch(fetchSellItem({ id }))
  expect(form().fillStatus).toBe('failed')
  await control.changeItem({ id: item.id, status: 'CANCEL' })
  await dispatch(fetchSellItem({ id }))
  expect(form().fillStatus).toBe('gone')
})

test('a delivery request waits for the one before, so that no choice is undone', async () => {
  const { dispatch, control, form } = await openForm(edit)
  await control.addFault({ kind: 'delay', path: DELIVERY, milliseconds: 200, times: 1 })
  const first = dispatch(sellerPays())
  const second = dispatch(fetchShippingState({ id, operation: Operation.LISTING_USER_OPERATION_CHANGE_ADDRESS }))
  await first
  expect(form().deliveryFieldAvailability).toBe('loading')
  await second
  expect(form()).toMatchObject({ deliveryFieldAvailability: 'available', sellItem: { shippingPayerId: 2 } })
})

test('a failed delivery request is sent again, and an answer under way doesn’t undo a newly chosen class', async () => {
  const { dispatch, control, form } = await openForm(edit)
  await control.addFault({ kind: 'crash', path: DELIVERY, times: 1 })
  await dispatch(sellerPays())
  expect(form().deliveryFieldAvailability).toBe('error')
  await dispatch(retryShippingState(id))
  expect(form().sellItem.shippingPayerId).toBe(api.ShippingPayer.Id.SELLER)

  await control.clearLogs()
  await control.addFault({ kind: 'hold', path: DELIVERY, times: 1 })
  const held = dispatch(sellerPays())
  await expect.poll(() => control.requests({ path: DELIVERY })).toHaveLength(1)
  dispatch(updateShippingClassIds({ id, shippingClassIds: [4] }))
  await control.releaseAnswers()
  await held
  expect(form().sellItem.shippingClassIds).toEqual([4])
})

test('a form lists once however often it is sent, and then asks for the brand that was typed', async () => {
  const { dispatch, control } = await openForm((itemId) => ({ mode: 'new', source: { kind: 'relist', itemId } }))
  dispatch(updateBrand({ id, brand: { kind: 'pending', name: 'Potterly' } }))
  await Promise.all([dispatch(listItem(id)), dispatch(listItem(id))])
  await dispatch(listItem(id))

  expect(await control.requests({ method: 'POST', path: '/v1/item' })).toHaveLength(1)
  await expect
    .poll(() => control.requests({ method: 'POST', path: '/v1/item/*/pending_brand' }))
    .toMatchObject([{ status: 200, body: { pendingItemBrandName: 'Potterly' } }])
})

test('an update leaves the offer rules alone while the form doesn’t know them', async () => {
  const { dispatch, control, item } = await openForm(edit)
  const rules = { minPrice: 2000, autoAccept: true, autoCounter: true }
  await control.setOfferRules({ itemId: item.id, rules })
  expect(updateListing.fulfilled.match(await dispatch(updateListing(id)))).toBe(true)
  expect(await control.findItems({ keyword: 'red teapot', seller: BEN })).toContainEqual(
    expect.objectContaining({ id: item.id, offerRules: rules }),
  )
})
