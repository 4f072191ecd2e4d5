/*
 * Provides the thunks that open, read, extend and reduce the cart. They send requests through the
 * API endpoints, and the cart slice picks up the fulfilled answers, so nothing here writes cart
 * items to the state. Reading also moves a cart that is still stored on the phone to the backend,
 * which has to come before the ordinary read.
 */
import { APIError } from '@/core/api/apiError'
import { addToCart, getCartEntries, openCart, removeFromCart } from '@/core/api/endpoints/cart'
import { getArrayFromStorage, getStringFromStorage, setStringToStorage } from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { api } from '@/schema/api'
import { updateLastCartInteraction } from './cartPreferences'

const entriesOf = (itemIds: string[]) =>
  itemIds.map((itemId) => new api.CartEntry({ item: new api.CartEntry.Item({ itemId }) }))

export const openUserCart = createAsyncThunk('cart/openUserCart', (_, { dispatch }) => dispatch(openCart()))

/**
 * The outcome is handed back even after a failure, because migrateLegacyCartItems needs the error
 * in it to decide whether to try again.
 */
export const addItemsToCart = createAsyncThunk('cart/addItemToCart', async (itemIds: string[], { dispatch }) => {
  const outcome = await dispatch(
    addToCart({ data: new api.PostCartEntriesRequest({ cartEntries: entriesOf(itemIds) }) }),
  )
  // A failed addition doesn't count as an interaction.
  if (addToCart.fulfilled.match(outcome)) dispatch(updateLastCartInteraction())
  return outcome
})

export const removeCartItemsByIDs = createAsyncThunk('cart/removeCartItemsByIDs', (itemIds: string[], { dispatch }) =>
  dispatch(removeFromCart({ data: new api.DeleteCartEntriesRequest({ cartEntries: entriesOf(itemIds) }) })),
)

const emptyLegacyCart = () => setStringToStorage(StorageKeys.CART_ITEM_IDS, '')

/** Earlier versions of the app kept the cart on the phone. */
async function readLegacyCart() {
  // Absent or empty text means there is nothing to move.
  if (!(await getStringFromStorage(StorageKeys.CART_ITEM_IDS))) return []
  const itemIds = await getArrayFromStorage<unknown>(StorageKeys.CART_ITEM_IDS)
  // One entry that isn't a string, or a text that yields no array, discards the whole stored cart,
  // as it would fail the same way at each start.
  if (itemIds?.every((itemId) => typeof itemId === 'string')) return itemIds
  await emptyLegacyCart()
  return []
}

const migrateLegacyCartItems = createAsyncThunk(
  'cart/migrateLegacyCartItems',
  async (itemIds: string[], { dispatch }) => {
    const outcome = await dispatch(addItemsToCart(itemIds))
    const isAdded = addItemsToCart.fulfilled.match(outcome)
    // The stored cart is cleared only after the backend has taken it or turned it down for good.
    // Clearing it earlier would lose the items on a dropped connection.
    if (isAdded || isRefusedForGood(outcome)) await emptyLegacyCart()
    return isAdded
  },
)

/** A lost connection, a fault of the backend or maintenance is worth another try at the next start. */
function isRefusedForGood({ payload }: { payload: unknown }) {
  // Without an error from the backend itself, or with a global exception, nothing has been decided
  // about these items.
  if (!(payload instanceof APIError) || !payload.error || payload.globalException) return false
  // A 404 is final and a 503 is not. A missing status counts as 500 and so isn't final either,
  // while INSUFFICIENT_STORAGE is final whatever the status.
  return payload.error.code === api.Error.Code.INSUFFICIENT_STORAGE || (payload.status ?? 500) < 500
}

export const fetchCartEntries = createAsyncThunk('cart/fetchCartEntries', async (_, { dispatch }) => {
  const legacyItemIds = await readLegacyCart()
  // The answer to an addition is the whole cart.
  if (legacyItemIds.length > 0 && (await dispatch(migrateLegacyCartItems(legacyItemIds)).unwrap())) return
  // Reached without a stored cart and also after a failed move, so the user still sees what the
  // backend holds.
  await dispatch(getCartEntries()).unwrap()
})
