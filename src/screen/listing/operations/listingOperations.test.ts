/*
 * Takes listing forms through filling, delivery, fees and saving in a started test app, and
 * compares the form with what the backend holds afterwards. A form is opened with start, filled
 * from an item or a draft, and then asks for its delivery, because that request is built from the
 * filled form. A second form in the same store plays a later visit or another phone. Faults delay,
 * hold, lose, crash or refuse a request, to show that no choice is lost or undone when answers
 * come late or not at all.
 */
import { expect, test } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { updateDeliverAddress } from '@/core/api/endpoints/address'
import { getDraftItems } from '@/core/api/endpoints/draftItems'
import type { ListingArgs } from '@/core/listing/listingContext'
import { api } from '@/schema/api'
import { requireForm } from '../state/listingSelectors'
import {
  applyDraftItem,
  start,
  updateBrand,
  updateCategory,
  updateColor,
  updateCondition,
  updateDescription,
  updateName,
  updatePackageWeight,
  updatePhotosOrder,
  updatePrice,
  updateShippingClassIds,
  updateSize,
  updateSmartOffers,
  updateSmartPricing,
  updateTags,
} from '../state/listingSlice'
import { toUploadedPhotos } from '../state/listingState'
import { toDraftItem } from '../state/savedListing'
import { fetchShippingState, retryShippingState } from './deliveryOperations'
import { saveDraft } from './draftOperations'
import { fetchDraftItem, fetchOfferConfig, fetchSellItem } from './fillOperations'
import { fetchSalesFees } from './priceOperations'
import { discardUpdate, listItem, updateListing } from './submitOperations'

const BEN = 'ben@example.com'
const DELIVERY = '/v1/shipping/listing/state'
const id = 'form'
const Operation = api.ListingUserOperationType

/**
 * The arguments come from a function because the id of the item is known only after it was listed.
 * The three requests aren't unwrapped, so a failure shows up in the state of the form and not as
 * an exception here. form() reads the state anew on each call.
 */
async function openForm(argsOf: (itemId: string) => ListingArgs) {
  const app = await startTestApp({ signedInAs: BEN })
  const item = await app.control.listItem({ seller: BEN, name: 'Red teapot', hashtags: ['tea'] })
  app.dispatch(start({ id, args: argsOf(item.id), isLiteListing: false }))
  await app.dispatch(fetchSellItem({ id }))
  await app.dispatch(fetchShippingState(seeding(id)))
  await app.dispatch(fetchSalesFees({ id }))
  return { ...app, item, form: () => requireForm(app.getState(), id) }
}

const edit = (itemId: string): ListingArgs => ({ mode: 'edit', itemId })

const seeding = (id: string) => ({ id, operation: Operation.LISTING_USER_OPERATION_UPDATE_SUGGESTION_SEED })

const sellerPays = () =>
  fetchShippingState({
    id,
    operation: Operation.LISTING_USER_OPERATION_SELECT_SHIPPING_PAYER,
    shippingPayer: new api.ShippingPayer({ id: api.ShippingPayer.Id.SELLER }),
  })

// The rows follow the branches of toSellItem. Relisting takes everything over, reselling keeps the
// price 2500 but not the tags, condition or photos, and a similar item doesn't even keep the
// price.
test.each([
  ['relist', { price: 2500, tags: ['tea'], conditionId: 3 }, 1],
  ['resell', { price: 2500, tags: [], conditionId: 0 }, 0],
  ['similar', { price: 0, tags: [], conditionId: 0 }, 0],
] as const)('what a form takes over to %s', async (kind, values, photoCount) => {
  const { form, item } = await openForm((itemId) => ({ mode: 'new', source: { kind, itemId } }))
  expect(form().sellItem).toMatchObject({ name: item.name, categoryId: item.categoryId, ...values })
  expect(form().photos).toHaveLength(photoCount)
})

const [BLOUSES, CHAIRS] = [10101, 50102]
const { OUNCE } = api.ShippingWeightUnit

// Four delivery methods with two categories each give eight cases. Each one lists an item, opens
// it for editing and expects the same content.
test.each(
  (['STANDARD', 'STANDARD_AND_LOCAL', 'LOCAL', 'TEVI'] as const).flatMap((method) => [
    { method, kind: 'a blouse', categoryId: BLOUSES },
    { method, kind: 'a chair', categoryId: CHAIRS },
  ]),
)('$kind that was listed with the delivery $method opens for editing as it was', async ({ method, categoryId }) => {
  const { dispatch, getState, form } = await openForm((itemId) => ({ mode: 'new', source: { kind: 'relist', itemId } }))
  for (const change of [
    updateName({ id, name: 'Blue thing' }),
    updateDescription({ id, description: 'Kept with care, and ready to go.' }),
    updateTags({ id, tags: ['blue', 'thing'] }),
    updateCategory({ id, categoryId }),
    updateBrand({ id, brand: { kind: 'id', id: 101 } }),
    updateCondition({ id, conditionId: 2 }),
    updateSize({ id, sizeId: 101 }),
    updateColor({ id, colorId: 3 }),
    updatePackageWeight({ id, packageWeight: new api.ShippingPackageWeight({ unit: OUNCE, weight: 24 }) }),
    updatePrice({ id, price: 5000 }),
    updateSmartPricing({ id, isEnabled: true, floorPrice: 4000 }),
  ])
    dispatch(change)
  // The delivery was first asked for with the old name and category, so the seeds go out again
  // before a method is chosen.
  await dispatch(fetchShippingState(seeding(id)))
  await dispatch(
    fetchShippingState({
      id,
      operation: Operation.LISTING_USER_OPERATION_SELECT_DELIVERY_METHOD,
      selectedDeliveryMethod: api.ListingDeliveryMethodType[`LISTING_DELIVERY_METHOD_TYPE_${method}`],
    }),
  )
  await dispatch(fetchSalesFees({ id }))
  const { id: itemId } = await dispatch(listItem(id)).unwrap()

  dispatch(start({ id: 'next', args: edit(itemId), isLiteListing: false }))
  await dispatch(fetchSellItem({ id: 'next' })).unwrap()
  await dispatch(fetchShippingState(seeding('next')))
  // Both forms are compared as drafts. The edit form may hold more than the first one, but what
  // the first one had must be there unchanged.
  expect(toDraftItem(requireForm(getState(), 'next')).sellItem).toMatchObject({ ...toDraftItem(form()).sellItem })
})

test('what was sold after an offer is listed again at its list price, and its fees are those of the sale', async () => {
  const { control, dispatch, getState } = await startTestApp({ signedInAs: BEN })
  const { id: itemId } = await control.listItem({ seller: BEN, name: 'Red teapot', price: 5000 })
  // An offer from 4000 up is accepted by itself, so the 4500 below sells the item without a
  // further step.
  await control.setOfferRules({ itemId, rules: { minPrice: 4000, autoAccept: true, autoCounter: false } })
  await control.makeOffer({ buyer: 'ana@example.com', itemIds: [itemId], price: 4500 })

  dispatch(start({ id, args: { mode: 'new', source: { kind: 'relist', itemId } }, isLiteListing: false }))
  await dispatch(fetchSellItem({ id }))
  expect(requireForm(getState(), id).sellItem.price).toBe(5000)
  const { items, itemDetails } = getState().entity
  expect(items[itemId]?.price).toBe(4500)
  // The fee of 450 is a tenth of the 4500 that was paid; from the list price of 5000 it would be
  // 500.
  expect(itemDetails[itemId]?.salesFees).toMatchObject([{ fee: 450 }, { fee: 50 }])
})

// The form keeps its relist source after the draft is opened in it, so referenceOf sends both
// draftId and relistItemId. The payer chosen before saving shows that the draft's delivery is the
// one used.
test('a draft that is opened in a form for an item brings its own delivery', async () => {
  const { dispatch, form } = await openForm((itemId) => ({ mode: 'new', source: { kind: 'relist', itemId } }))
  await dispatch(sellerPays())
  await dispatch(saveDraft(id))
  const { draftItems } = await dispatch(getDraftItems({})).unwrap()
  await dispatch(fetchDraftItem({ id, draftItemId: draftItems[0]?.draftItemId ?? '' }))
  await dispatch(fetchShippingState(seeding(id)))
  expect(form().sellItem.shippingPayerId).toBe(api.ShippingPayer.Id.SELLER)
})

// The seller never picks a class here, so each one is a suggestion made from the seeds. Such a
// suggestion must stay replaceable after it went through a draft: Heirloom gives class 2, and the
// new name Guitar gives class 5.
test('the label of a draft still follows what the item turns out to be', async () => {
  const { dispatch, getState } = await startTestApp({ signedInAs: BEN })
  const askForLabel = (form: string) => dispatch(fetchShippingState(seeding(form)))
  const classOf = (form: string) => requireForm(getState(), form).sellItem.shippingClassIds
  for (const form of [id, 'next']) dispatch(start({ id: form, args: { mode: 'new' }, isLiteListing: false }))
  dispatch(updateName({ id, name: 'Heirloom' }))
  await askForLabel(id)
  expect(classOf(id)).toEqual([2])
  await dispatch(saveDraft(id))

  const { draftItems } = await dispatch(getDraftItems({})).unwrap()
  await dispatch(fetchDraftItem({ id: 'next', draftItemId: draftItems[0]?.draftItemId ?? '' }))
  // Asks once with the draft as it was saved, so that the next request carries that answer as its
  // currentState.
  await askForLabel('next')
  dispatch(updateName({ id: 'next', name: 'Guitar' }))
  await askForLabel('next')
  expect(classOf('next')).toEqual([5])
})

// The changes include values that are easily lost on the way: a brand that is only typed, a tag of
// 200 characters and a weight without a unit.
test('a draft comes back with everything that was in its form, and an empty form takes none of it over', async () => {
  const { dispatch, getState, form } = await openForm((itemId) => ({ mode: 'new', source: { kind: 'relist', itemId } }))
  const rules = { autoAcceptEnabled: true, autoCounterEnabled: false, minPrice: 4100 }
  for (const change of [
    updateName({ id, name: 'Blue teapot' }),
    updateDescription({ id, description: 'Pours well.' }),
    updateTags({ id, tags: ['tea', 'x'.repeat(200)] }),
    updateCategory({ id, categoryId: 10101 }),
    updateBrand({ id, brand: { kind: 'pending', name: 'Potterly' } }),
    updateCondition({ id, conditionId: 2 }),
    updateSize({ id, sizeId: 1 }),
    updateColor({ id, colorId: 3 }),
    updatePackageWeight({ id, packageWeight: new api.ShippingPackageWeight({ weight: 24 }) }),
    updatePrice({ id, price: 5000 }),
    updateSmartPricing({ id, isEnabled: true, floorPrice: 4000 }),
    updateSmartOffers({ id, config: rules }),
  ])
    dispatch(change)
  await dispatch(sellerPays())
  await dispatch(saveDraft(id))

  const { draftItems } = await dispatch(getDraftItems({})).unwrap()
  dispatch(start({ id: 'next', args: { mode: 'new' }, isLiteListing: false }))
  await dispatch(fetchDraftItem({ id: 'next', draftItemId: draftItems[0]?.draftItemId ?? '' }))
  const next = () => requireForm(getState(), 'next')
  // toEqual on the JSON works in both directions, so a field that the reopened draft has in excess
  // fails as well.
  expect(toDraftItem(next()).toJSON()).toEqual(toDraftItem(form()).toJSON())
  expect(next()).toMatchObject({ pendingBrand: 'Potterly', smartPricing: { floorPrice: 4000 } })

  // The typed brand, smart pricing and smart offers are kept beside sellItem in the form.
  // Replacing sellItem alone would leave them standing, so an empty draft has to clear them too.
  dispatch(applyDraftItem({ id: 'next', draftItem: new api.DraftItem() }))
  expect(next().pendingBrand).toBeUndefined()
  expect(next().smartPricing).toEqual({})
  expect(next().smartOffers?.config).toMatchObject({ autoAcceptEnabled: false })
})

// Smart pricing is saved on the item first, so there is something that could be taken over. The
// resell branch of toSellItem picks its fields by name and leaves isAutoPriceDrop out.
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
  // The fault strikes once, so the first load fails for a passing reason, while the second one
  // gets through and meets the cancelled item.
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
  // Sent without waiting for the first, which is delayed by 200 milliseconds. Both have the same
  // form id, so createTurns holds this one back until the first answer is stored.
  const second = dispatch(fetchShippingState({ id, operation: Operation.LISTING_USER_OPERATION_CHANGE_ADDRESS }))
  await first
  // The first answer is in, but the second request is still open, so the section must not look
  // ready yet.
  expect(form().deliveryFieldAvailability).toBe('loading')
  await second
  // Payer 2 comes from the first request. Had the second been built before that answer, its
  // currentState would lack the payer and its own answer could undo the choice.
  expect(form()).toMatchObject({ deliveryFieldAvailability: 'available', sellItem: { shippingPayerId: 2 } })
})

test('a failed delivery request is sent again, and an answer under way doesn’t undo a newly chosen class', async () => {
  const { dispatch, control, form } = await openForm(edit)
  await control.addFault({ kind: 'crash', path: DELIVERY, times: 1 })
  await dispatch(sellerPays())
  expect(form().deliveryFieldAvailability).toBe('error')
  // The retry is given just the form id; it repeats the argument kept in
  // lastDeliveryFieldStateParam, here the choice of the payer.
  await dispatch(retryShippingState(id))
  expect(form().sellItem.shippingPayerId).toBe(api.ShippingPayer.Id.SELLER)

  // The log is emptied so that the poll below counts the held request alone and not the two before
  // it.
  await control.clearLogs()
  await control.addFault({ kind: 'hold', path: DELIVERY, times: 1 })
  const held = dispatch(sellerPays())
  await expect.poll(() => control.requests({ path: DELIVERY })).toHaveLength(1)
  // The class is chosen after the request was built, so the answer can't know of it. It must stay
  // at 4 when that answer arrives.
  dispatch(updateShippingClassIds({ id, shippingClassIds: [4] }))
  await control.releaseAnswers()
  await held
  expect(form().sellItem.shippingClassIds).toEqual([4])
})

test('a form lists once however often it is sent, and then asks for the brand that was typed', async () => {
  const { dispatch, control } = await openForm((itemId) => ({ mode: 'new', source: { kind: 'relist', itemId } }))
  dispatch(updateBrand({ id, brand: { kind: 'pending', name: 'Potterly' } }))
  // Two calls overlap and a third comes after the listing is done, which covers both a double tap
  // and a late repeat.
  await Promise.all([dispatch(listItem(id)), dispatch(listItem(id))])
  await dispatch(listItem(id))

  expect(await control.requests({ method: 'POST', path: '/v1/item' })).toHaveLength(1)
  // The brand request isn't part of what listItem waits for, so it is polled.
  await expect
    .poll(() => control.requests({ method: 'POST', path: '/v1/item/*/pending_brand' }))
    .toMatchObject([{ status: 200, body: { pendingItemBrandName: 'Potterly' } }])
})

// The crash leaves the form without a delivery answer, so the next request starts from an empty
// ListingDeliveryFieldsState. The address change also carries the suggestion seeds, as seedsOf
// provides for, and so a class is found although the seeding request failed.
test('a new ZIP code is saved even if the first delivery request had failed', async () => {
  const { dispatch, control } = await startTestApp({ signedInAs: BEN })
  const item = await control.listItem({ seller: BEN, name: 'Red teapot' })
  dispatch(start({ id, args: edit(item.id), isLiteListing: false }))
  await dispatch(fetchSellItem({ id }))
  await control.addFault({ kind: 'crash', path: DELIVERY, times: 1 })
  await dispatch(fetchShippingState(seeding(id)))
  const home = { firstName: 'Ben', familyName: 'Okafor', address1: '1 Elm Street', city: 'Oakland', zipCode1: '94607' }
  const data = new api.DeliverAddressAddRequest({ ...home, prefecture: 'California' })
  await dispatch(updateDeliverAddress({ data })).unwrap()
  await dispatch(fetchShippingState({ id, operation: Operation.LISTING_USER_OPERATION_CHANGE_ADDRESS }))
  await dispatch(fetchSalesFees({ id }))
  await dispatch(updateListing(id)).unwrap()
  expect((await control.findItems({ id: item.id }))[0]).toMatchObject({ zipCode: '94607', shippingClassId: 2 })
})

// The second form loads an item with class 8, but the delivery answer replaces it with 3. The
// seller edits nothing but the description, and still the class has to be saved, because 3 is what
// the form showed.
test('an item is saved with the label that its form shows, also where its category doesn’t allow the former one', async () => {
  const { dispatch, control, item, getState } = await openForm(edit)
  const classId = async () => (await control.findItems({ id: item.id }))[0]?.shippingClassId
  dispatch(updateShippingClassIds({ id, shippingClassIds: [8] }))
  await dispatch(updateListing(id)).unwrap()
  expect(await classId()).toBe(8)

  dispatch(start({ id: 'next', args: edit(item.id), isLiteListing: false }))
  await dispatch(fetchSellItem({ id: 'next' }))
  await dispatch(fetchShippingState(seeding('next')))
  expect(requireForm(getState(), 'next').sellItem.shippingClassIds).toEqual([3])
  dispatch(updateDescription({ id: 'next', description: 'No book.' }))
  await dispatch(fetchSalesFees({ id: 'next' }))
  await dispatch(updateListing('next')).unwrap()
  expect(await classId()).toBe(3)
})

// The first form is filled before the other one saves, so its condition, price and class are out
// of date by the time it is sent. Only the description may change then; sending the whole form
// would undo the other phone's work.
test('two phones that edit the same item change only what was edited on them', async () => {
  const { dispatch, control, item } = await openForm(edit)
  const other = 'other phone'
  dispatch(start({ id: other, args: edit(item.id), isLiteListing: false }))
  await Promise.all([dispatch(fetchSellItem({ id: other })), dispatch(fetchOfferConfig({ id }))])
  dispatch(updateCondition({ id: other, conditionId: 2 }))
  dispatch(updatePrice({ id: other, price: 9000 }))
  dispatch(updateShippingClassIds({ id: other, shippingClassIds: [4] }))
  await dispatch(fetchSalesFees({ id: other }))
  await dispatch(updateListing(other)).unwrap()
  // The rules change after the first form has loaded its offer settings, so these are out of date
  // as well and must not be written back.
  const rules = { minPrice: 2000, autoAccept: true, autoCounter: true }
  await control.setOfferRules({ itemId: item.id, rules })

  dispatch(updateDescription({ id, description: 'Pours well.' }))
  await dispatch(updateListing(id)).unwrap()
  expect((await control.findItems({ seller: BEN })).find((found) => found.id === item.id)).toMatchObject({
    description: 'Pours well.',
    conditionId: 2,
    price: 9000,
    shippingClassId: 4,
    offerRules: rules,
  })
})

test('after a lost answer, an item becomes what its form shows, or again what it was', async () => {
  const { backend, dispatch, control, item, form } = await openForm(edit)
  const live = async () => (await control.findItems({ id: item.id }))[0]
  // The fees are fetched anew for each price before the update is sent. The result is returned
  // without unwrapping, since some of these updates are meant to fail.
  async function update(price: number) {
    dispatch(updatePrice({ id, price }))
    await dispatch(fetchSalesFees({ id }))
    return dispatch(updateListing(id))
  }
  dispatch(updateSmartPricing({ id, isEnabled: true, floorPrice: 3000 }))
  await update(4000)
  // What the backend holds now, with the price 4000 and its smart pricing floor, is the mark that
  // both ways back are measured against.
  const { price, smartPricingFloor, photos } = (await live()) ?? {}

  const [other] = await control.findItems({ seller: BEN, status: 'ON_SALE' })
  const shown = form().photos
  const added = toUploadedPhotos([backend.origin + other?.photos[0]])
  // The backend carries the update out but its answer is lost, so the form doesn't know that
  // price, floor and photos have changed. The price 400 lies under the floor of 3000, and the item
  // is expected to lose that floor.
  async function loseUpdate() {
    dispatch(updatePhotosOrder({ id, photos: [...shown, ...added] }))
    await control.addFault({ kind: 'lose', method: 'PUT', path: '/v1/item/*', times: 1 })
    await update(400)
    expect(await live()).toMatchObject({ price: 400, smartPricingFloor: null })
  }
  await loseUpdate()
  // The form now shows what was last confirmed, so a comparison with that alone would find nothing
  // to send. The floor has to come back too, although the seller didn't touch it.
  dispatch(updatePhotosOrder({ id, photos: shown }))
  await update(4000)
  expect(await live()).toMatchObject({ price, smartPricingFloor, photos })

  await loseUpdate()
  // This time the form still shows 400 and the added photo; discarding has to restore the
  // confirmed values and not those on screen.
  await dispatch(discardUpdate(id)).unwrap()
  expect(await live()).toMatchObject({ price, smartPricingFloor, photos })

  // A refused update leaves nothing to take back.
  await control.addFault({ kind: 'refuse', method: 'PUT', path: '/v1/item/*', times: 1 })
  await update(500)
  // Emptied after the refused update, whose own PUT would otherwise be counted as one sent by the
  // discarding.
  await control.clearLogs()
  await dispatch(discardUpdate(id)).unwrap()
  expect(await control.requests({ method: 'PUT' })).toEqual([])
})
