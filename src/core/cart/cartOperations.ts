import { addToCart } from '@/core/api/endpoints/cart'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { api } from '@/schema/api'

export const addItemsToCart = createAsyncThunk('cart/addItemToCart', (itemIds: string[], { dispatch }) => {
  const cartEntries = itemIds.map((itemId) => new api.CartEntry({ item: new api.CartEntry.Item({ itemId }) }))
  return dispatch(addToCart({ data: new api.PostCartEntriesRequest({ cartEntries }) }))
})
