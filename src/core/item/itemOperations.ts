import { getItemDetails, updateItemStatus } from '@/core/api/endpoints/item'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { api } from '@/schema/api'

export const refreshItemDetails = createAsyncThunk('item/refreshItemDetails', (id: string, { dispatch }) =>
  dispatch(getItemDetails({ id })),
)

export const paginateItemDetails = createAsyncThunk(
  'item/paginateItemDetails',
  (id: string, { dispatch, getState }) =>
    dispatch(getItemDetails({ id, nextPageToken: getState().item.details[id]?.data?.next })),
  {
    condition(id, { getState }): boolean {
      const entry = getState().item.details[id]
      return !!entry?.data?.next && !entry.isRefreshing && !entry.isPaging
    },
  },
)

/** `isDeactivated` is the item's present state. */
export const toggleActive = createAsyncThunk(
  'item/toggleActive',
  ({ itemId, isDeactivated }: { itemId: string; isDeactivated: boolean }, { dispatch }) => {
    const status = isDeactivated ? api.Item.Status.ON_SALE : api.Item.Status.STOP
    return dispatch(updateItemStatus({ id: itemId, request: new api.UpdateItemStatusRequest({ status }) }))
  },
)
