import { createSlice, isAnyOf, isFulfilled, isPending, isRejected, type PayloadAction } from '@reduxjs/toolkit'
import { getHome } from '@/core/api/endpoints/home'
import { addLikeItem, deleteLikeItem, getItemDetails } from '@/core/api/endpoints/item'
import { getMyLikes } from '@/core/api/endpoints/likes'
import { emptyPagedList, type PagedList, pageArrived, pageFailed, pageRequested } from '@/core/store/pagedList'
import { api } from '@/schema/api'

type ItemStatusFilter = api.MyLikesRequest.ItemStatus

type LikeEntry =
  | { state: 'added' }
  | {
      state: 'adding' | 'removing'
      /** Whether the item is liked according to the backend's last answer. */
      confirmed: boolean
      /** The request of the last press. */
      requestId: string
    }

type MyLikesState = {
  /** An item without an entry is not liked. */
  itemsState: Record<string, LikeEntry>
  /** How many others like an item. Unlike a total, it holds whichever of a like and a page answers first. */
  othersCounts: Record<string, number>
  /** Of the open liked-items tabs. */
  instances: Record<string, { filter: ItemStatusFilter; list: PagedList<string, number> }>
  /** For each running request that reports likes: the items about which its answer may be out of date. */
  staleItemIds: Record<string, string[]>
  /** A new record with every like that the backend confirms. */
  lastConfirmedLike?: { itemId: string }
}

const initialState: MyLikesState = { itemsState: {}, othersCounts: {}, instances: {}, staleItemIds: {} }

function setLiked(state: MyLikesState, itemId: string, isLiked: boolean) {
  if (isLiked) state.itemsState[itemId] = { state: 'added' }
  else delete state.itemsState[itemId]
}

const isConfirmed = (entry?: LikeEntry) => entry !== undefined && (entry.state === 'added' || entry.confirmed)

function press(state: MyLikesState, itemId: string, next: 'adding' | 'removing', requestId: string) {
  const confirmed = isConfirmed(state.itemsState[itemId])
  state.itemsState[itemId] = { state: next, confirmed, requestId }
  for (const stale of Object.values(state.staleItemIds)) stale.push(itemId)
}

/** Only the last press decides what is shown; without an answer it falls back to what the backend last confirmed. */
function settle(state: MyLikesState, itemId: string, requestId: string, isLiked?: boolean) {
  const entry = state.itemsState[itemId]
  if (!entry || entry.state === 'added') return
  entry.confirmed = isLiked ?? entry.confirmed
  if (entry.requestId === requestId) setLiked(state, itemId, entry.confirmed)
}

function takeReport(state: MyLikesState, requestId: string, report: { itemId: string; liked: boolean }[]) {
  const stale = state.staleItemIds[requestId]
  for (const { itemId, liked } of report) if (!stale?.includes(itemId)) setLiked(state, itemId, liked)
}

/** An answer to a press may come without the total: then the others are as many as before. */
function takeCount(state: MyLikesState, itemId: string, answer: api.LikeItemResponse, isLiked: boolean) {
  if (Object.hasOwn(answer, 'count')) countOthers(state, itemId, answer.count, isLiked)
}

function countOthers(state: MyLikesState, itemId: string, total: number, isLiked: boolean) {
  state.othersCounts[itemId] = Math.max(0, total - Number(isLiked))
}

const allLiked = (itemIds: string[] = []) => itemIds.map((itemId) => ({ itemId, liked: true }))

const listOf = ({ instances }: MyLikesState, { instanceId = '' }) => instances[instanceId]?.list

const reporters = [getMyLikes, getItemDetails, getHome] as const

export const myLikesSlice = createSlice({
  name: 'item',
  initialState,
  reducers: {
    setMyLikesItemStatusFilter(
      state,
      { payload }: PayloadAction<{ instanceId: string; itemStatusFilter: ItemStatusFilter }>,
    ) {
      const { instanceId, itemStatusFilter: filter } = payload
      if (state.instances[instanceId]?.filter !== filter)
        state.instances[instanceId] = { filter, list: emptyPagedList() }
    },
    clearMyLikesItemStatusFilter(state, { payload }: PayloadAction<{ instanceId: string }>) {
      delete state.instances[payload.instanceId]
    },
  },
  extraReducers: (builder) =>
    builder
      .addCase(addLikeItem.pending, (state, { meta }) => press(state, meta.arg.id, 'adding', meta.requestId))
      .addCase(deleteLikeItem.pending, (state, { meta }) => press(state, meta.arg.id, 'removing', meta.requestId))
      .addCase(addLikeItem.fulfilled, (state, { meta, payload }) => {
        settle(state, meta.arg.id, meta.requestId, true)
        takeCount(state, meta.arg.id, payload, true)
        state.lastConfirmedLike = { itemId: meta.arg.id }
      })
      .addCase(deleteLikeItem.fulfilled, (state, { meta, payload }) => {
        settle(state, meta.arg.id, meta.requestId, false)
        takeCount(state, meta.arg.id, payload, false)
      })
      .addCase(getMyLikes.pending, ({ instances }, action) => {
        const { instanceId, data } = action.meta.arg
        if (!instanceId) return
        instances[instanceId] ??= { filter: data.itemStatus, list: emptyPagedList() }
        pageRequested(instances[instanceId].list, action, data.pageId)
      })
      .addCase(getMyLikes.fulfilled, (state, action) => {
        const { itemIds, hasNext, nextPageId } = action.payload
        takeReport(state, action.meta.requestId, allLiked(itemIds))
        pageArrived(listOf(state, action.meta.arg), action, {
          rows: itemIds,
          nextKey: hasNext ? nextPageId : undefined,
        })
      })
      .addCase(getMyLikes.rejected, (state, action) => pageFailed(listOf(state, action.meta.arg), action))
      .addCase(getItemDetails.fulfilled, (state, { meta, payload }) => {
        if (meta.arg.nextPageToken) return
        const report = payload.contents?.itemPriceCTAContents ?? []
        takeReport(state, meta.requestId, report)
        for (const { itemId, liked } of report) {
          const item = payload.contents?.dataSet?.items[itemId]
          if (item) countOthers(state, itemId, item.likes, liked)
        }
      })
      .addCase(getHome.fulfilled, (state, { meta, payload }) => {
        const list = payload.contents?.itemLists.find(({ type }) => type === api.HomeItemListContent.Type.MY_LIKES)
        takeReport(state, meta.requestId, allLiked(list?.itemIds))
      })
      .addMatcher(isRejected(addLikeItem, deleteLikeItem), (state, { meta }) => {
        settle(state, meta.arg.id, meta.requestId)
      })
      .addMatcher(isPending(...reporters), (state, { meta }) => {
        const changing = Object.entries(state.itemsState).filter(([, entry]) => entry.state !== 'added')
        state.staleItemIds[meta.requestId] = changing.map(([itemId]) => itemId)
      })
      .addMatcher(isAnyOf(isFulfilled(...reporters), isRejected(...reporters)), (state, { meta }) => {
        delete state.staleItemIds[meta.requestId]
      }),
})

export const { setMyLikesItemStatusFilter, clearMyLikesItemStatusFilter } = myLikesSlice.actions

type State = { myLikes: MyLikesState }

/** Follows the last press at once, before the backend has answered. */
export function selectIsItemLiked({ myLikes }: State, itemId: string) {
  const entry = myLikes.itemsState[itemId]
  return entry !== undefined && entry.state !== 'removing'
}

/** Always agrees with the heart. */
export function selectLikeCount(state: State, { id, likes }: api.Item) {
  const entry = state.myLikes.itemsState[id]
  const others = state.myLikes.othersCounts[id] ?? Math.max(0, likes - Number(isConfirmed(entry)))
  return others + Number(selectIsItemLiked(state, id))
}

export const selectItemStatusFilter = ({ myLikes }: State, instanceId: string) =>
  myLikes.instances[instanceId]?.filter ?? api.MyLikesRequest.ItemStatus.ALL
