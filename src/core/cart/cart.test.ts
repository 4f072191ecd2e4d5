/*
 * Runs the cart's thunks, reducers and selectors against a test app whose backend can be
 * controlled: answers can be held or dropped and items changed behind the app's back. The tests
 * cover a read that overlaps an addition, the move of a cart stored on the phone, and items sold
 * while in the cart. Each test starts its own app and looks at the resulting state.
 */
import { expect, test } from 'vitest'
import { startTestApp, type TestApp } from '@/app/testApp'
import { getStringFromStorage, setStringToStorage } from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { api } from '@/schema/api'
import { addItemsToCart, fetchCartEntries, openUserCart, removeCartItemsByIDs } from './cartOperations'
import {
  makeCartSubtotalSelector,
  makeFilterSellerRecommendationsWithAvailableSellers,
  makeItemGroupWithAvailableItems,
  makeSortItemGroupAvailableItemsOnTop,
} from './cartSelectors'
import { selectCartItemCount } from './cartSlice'

const NEWCOMER = 'new@example.com'

const idsIn = (app: TestApp) => app.getState().cart.sortedCartItemIds

/**
 * Items without a shipping class are left out, as are those not on sale.
 */
async function shippedItems({ control }: TestApp, seller?: string) {
  const items = await control.findItems({ seller, status: 'ON_SALE' })
  return items.filter(({ shippingClassId }) => shippingClassId !== null)
}

test('a slow read of the cart doesn’t undo a later addition', async () => {
  const app = await startTestApp({ signedInAs: NEWCOMER })
  const itemIds = (await shippedItems(app)).slice(0, 1).map(({ id }) => id)
  // The read's answer is held back until releaseAnswers is called.
  await app.control.addFault({ kind: 'hold', method: 'GET', path: '/v1/cart/entries' })
  const read = app.dispatch(fetchCartEntries())
  // Waits until the read has reached the backend. Otherwise the addition could overtake it and the
  // overlap would not be tested.
  await expect.poll(() => app.control.requests({ path: '/v1/cart/entries' })).toHaveLength(1)

  const addition = app.dispatch(addItemsToCart(itemIds))
  await app.control.releaseAnswers()
  // Both must have settled before the check, since either one writes sortedCartItemIds.
  await Promise.all([read, addition])

  expect(idsIn(app)).toEqual(itemIds)
  expect(app.getState().cart.lastCartInteraction).toBeInstanceOf(Date)
})

// The rows cover a successful move, a lost connection that keeps the stored text for another try,
// an item id that the backend refuses, and text that isn't valid JSON. The last two end with an
// empty cart and cleared storage.
test.each([
  { stored: 'two items', isOffline: false, count: 2, isKept: false },
  { stored: 'two items', isOffline: true, count: 0, isKept: true },
  { stored: '["m00000000000"]', isOffline: false, count: 0, isKept: false },
  { stored: '[broken', isOffline: false, count: 0, isKept: false },
])('the cart of an earlier version, $stored (offline: $isOffline)', async ({ stored, isOffline, count, isKept }) => {
  const app = await startTestApp({ signedInAs: NEWCOMER })
  // Only the placeholder 'two items' is replaced by real ids. The other texts contain no such
  // words and are stored as they stand.
  const text = stored.replace('two items', JSON.stringify((await shippedItems(app)).slice(0, 2).map(({ id }) => id)))
  await setStringToStorage(StorageKeys.CART_ITEM_IDS, text)
  // Just the addition fails here. The read that follows it still works, which lets the unwrap
  // below succeed.
  if (isOffline) await app.control.addFault({ kind: 'drop', method: 'POST', path: '/v1/cart/entries' })

  await app.dispatch(fetchCartEntries()).unwrap()

  expect(idsIn(app)).toHaveLength(count)
  expect(await getStringFromStorage(StorageKeys.CART_ITEM_IDS)).toBe(isKept ? text : '')
})

test('what another buyer took stays in its group, at the end and outside sums and bundles', async () => {
  const app = await startTestApp({ signedInAs: NEWCOMER })
  const [kept, sold] = await shippedItems(app, 'ben@example.com')
  if (!kept || !sold) throw new Error('Ben has too few items')
  await app.dispatch(addItemsToCart([kept.id, sold.id]))
  // An addition updates only the ids, so the cart has to be opened to fill cartItemGroups.
  await app.dispatch(openUserCart())

  await app.control.changeItem({ id: sold.id, status: 'TRADING', buyer: 'cora@example.com' })
  await app.dispatch(openUserCart())
  // This snapshot is taken before the fetch below, so the selectors checked with it still see both
  // items.
  const state = app.getState()
  // The empty default makes a missing group fail in the expectations instead of at the
  // destructuring.
  const [itemGroup = new api.CartEntry.ItemGroup()] = state.cart.cartItemGroups
  expect(makeSortItemGroupAvailableItemsOnTop()(state, { itemGroup }).items.map(({ itemId }) => itemId)).toEqual([
    kept.id,
    sold.id,
  ])
  expect(makeCartSubtotalSelector()(state)).toBe(kept.price)
  expect(selectCartItemCount(state)).toBe(1)
  // The plain read no longer lists the sold item, whereas opening the cart kept it in its group.
  await app.dispatch(fetchCartEntries())
  expect(idsIn(app)).toEqual([kept.id])
  expect(makeItemGroupWithAvailableItems()(state, { itemGroup }).items.map(({ itemId }) => itemId)).toEqual([kept.id])

  // Reads the state anew on each call, because the removal below has to be visible.
  const recommendations = () => makeFilterSellerRecommendationsWithAvailableSellers()(app.getState())
  expect(recommendations()[0]?.itemIds).not.toContain(kept.id)
  await app.dispatch(removeCartItemsByIDs([kept.id, sold.id]))
  // The removal leaves no group for the seller, so the selector drops recommendations that the
  // slice still holds.
  expect(recommendations()).toEqual([])
})
