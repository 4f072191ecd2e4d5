/*
 * Holds the transaction lists of both sides by tab, the items eligible for local selling, and a
 * flag for a running bulk switch. Fetch thunks take each list through requested, arrived and
 * failed, and what a page brings besides its ids is merged into the tab's `data`. Changes made
 * elsewhere never load anything from here: they remove a row, patch a chip or mark tabs
 * `isOutOfDate`. Screens read through the selectors at the end.
 */
import { createSlice, isAnyOf, isFulfilled, isRejected, type PayloadAction } from '@reduxjs/toolkit'
import { dropItemPrice, isDeletion, sellItem, updateItem, updateItemStatus } from '@/core/api/endpoints/item'
import { activateItems, deactivateItems } from '@/core/api/endpoints/items'
import { getLocalItemsEligible, patchBulkApplyLocal } from '@/core/api/endpoints/local'
import { postMeetupSurveyResponse } from '@/core/api/endpoints/meetup'
import { acceptOfferAsSeller } from '@/core/api/endpoints/offer'
import {
  fetchBuyingTransactionStatus,
  fetchProfileBuyingTab,
  fetchProfileSellingTab,
  fetchSellingTransactionStatus,
} from '@/core/api/endpoints/profile'
import { getTodoCount } from '@/core/api/endpoints/todo'
import {
  emptyPagedList,
  type PagedList,
  pageArrived,
  pageFailed,
  pageRequested,
  removeRows,
} from '@/core/store/pagedList'
import type { AppState } from '@/core/store/types'
import { api } from '@/schema/api'
import { actionEnded } from '@/screen/order/orderStatusSlice'

export type TransactionSide = 'buying' | 'selling'

/** What a tab's pages bring besides their item ids. */
type TabData = Pick<
  api.GetMyTransactionsResponse,
  'itemTodos' | 'orderPrices' | 'appliedSortKind' | 'availableSortOptions' | 'hasActiveTodos'
> & {
  banners: api.MyTransactionsBannerContent[]
  hideViewOrderInfo: api.MyTransactionsContents['hideViewOrderInfo']
  /** Of the search that the held rows answer. */
  keyword: string
}

/** `isOutOfDate`: something has changed elsewhere, so the next focus loads again. */
type TabEntry = { list: PagedList<string>; data?: TabData; isOutOfDate?: boolean }

/**
 * Tabs are keyed by the number of their kind. An entry comes into being when its first page is
 * requested, so any lookup may find none.
 */
type MyTransactionsState = Record<TransactionSide, Record<number, TabEntry>> & {
  localEligibleItems: { eligibleItems: PagedList<api.LocalItem, number>; totalSavings: number }
  isUpdatingListings: boolean
}

const initialState: MyTransactionsState = {
  buying: {},
  selling: {},
  localEligibleItems: { eligibleItems: emptyPagedList(), totalSavings: 0 },
  isUpdatingListings: false,
}

const SIDES = ['buying', 'selling'] as const
const TAB_OPERATIONS = { buying: fetchProfileBuyingTab, selling: fetchProfileSellingTab }
const STATUS_OPERATIONS = { buying: fetchBuyingTransactionStatus, selling: fetchSellingTransactionStatus }

// The same words have other numbers on the two sides.
const IN_PROGRESS_TABS = {
  buying: api.ProfileBuyingTab.Kind.Kind_IN_PROGRESS,
  selling: api.ProfileSellingTab.Kind.Kind_IN_PROGRESS,
}

type PageAction = {
  payload: api.GetMyTransactionsResponse
  meta: { requestId: string; arg: { keyword?: string; nextPageToken?: string } }
}

/**
 * Stores an arrived page. If the entry is gone or `pageArrived` turns the page down, the data
 * stays untouched as well, so that chips and prices don't drift from the rows.
 */
function assignProfileTabDataSet(entry: TabEntry | undefined, action: PageAction) {
  const { layout, contents, nextPageToken, itemTodos, orderPrices } = action.payload
  const { appliedSortKind, availableSortOptions, hasActiveTodos } = action.payload
  const { keyword = '', nextPageToken: askedToken } = action.meta.arg
  // A layout component's `index` is its place in the content array of its own kind, not in the
  // layout. With a banner at 0 and an item list at 0, both read element 0, but of `bannerContents`
  // and `itemListContents`.
  const indexesOf = (kind: api.MyTransactionsComponent.Kind) =>
    layout?.components.filter((component) => component.kind === kind).map(({ index }) => index) ?? []
  const [listIndex = -1] = indexesOf(api.MyTransactionsComponent.Kind.Kind_ITEM_LIST)
  const rows = contents?.itemListContents[listIndex]?.itemIds ?? []
  // A further page without a list ends the paging: asked with 'a' and naming 'b' as next, it still
  // gives `undefined`. A first page without a list passes its token on.
  const nextKey = askedToken && listIndex < 0 ? undefined : nextPageToken
  if (!entry || !pageArrived(entry.list, action, { rows, nextKey })) return

  const held = entry.data
  const banners = indexesOf(api.MyTransactionsComponent.Kind.Kind_BANNER).flatMap(
    (index) => contents?.bannerContents[index] ?? [],
  )
  // Later pages can outlast a new first one, so the chips of rows that this page doesn't name stay.
  const ofOtherRows = <Value>(map: Record<string, Value> = {}) =>
    Object.fromEntries(Object.entries(map).filter(([itemId]) => !rows.includes(itemId)))
  // For example, with chips held for rows a and b, a page naming rows a and c with a chip for c
  // alone leaves chips for b and c. Row a loses its chip because this page names the row without
  // one.
  entry.data = {
    ...(askedToken && held ? held : { keyword, appliedSortKind, availableSortOptions, hasActiveTodos }),
    banners: askedToken && banners.length === 0 ? (held?.banners ?? []) : banners,
    itemTodos: { ...ofOtherRows(held?.itemTodos), ...itemTodos },
    orderPrices: { ...ofOtherRows(held?.orderPrices), ...orderPrices },
    hideViewOrderInfo: { ...ofOtherRows(held?.hideViewOrderInfo), ...contents?.hideViewOrderInfo },
  }
}

function failPage(entry: TabEntry | undefined, action: { meta: PageAction['meta']; payload?: unknown }) {
  // Only the latest request may fail the list. Without this check the failure of an older search
  // could empty the rows of a newer one in the step below.
  if (entry?.list.requestId !== action.meta.requestId) return
  pageFailed(entry.list, action)
  // The rows of another search would pass for the hits of this one.
  if (entry.list.status === 'failed' && entry.data?.keyword !== (action.meta.arg.keyword ?? '')) {
    // The key goes with the rows, or the list could go on loading further pages of the earlier
    // search. A failed reload of the same search keeps both.
    entry.list.rows = []
    entry.list.nextKey = undefined
  }
}

function removeRow(entry: TabEntry | undefined, itemId: string) {
  if (entry) removeRows(entry.list, (id) => id === itemId)
}

/**
 * Only sets the mark; the rows stay on show until a first page is requested, which clears it.
 */
function markOutOfDate(tabs: Record<number, TabEntry>, except?: TabEntry) {
  for (const entry of Object.values(tabs)) if (entry !== except) entry.isOutOfDate = true
}

function refreshInProgressTransactionStatus(
  itemId: string,
  status: api.GetMyTransactionStatusResponse,
  entry: TabEntry,
) {
  if (status.transactionIsDone || status.transactionIsCanceled) removeRow(entry, itemId)
  else if (entry.data && status.todo) entry.data.itemTodos[itemId] = status.todo
  else delete entry.data?.itemTodos[itemId]
}

export const myTransactionsSlice = createSlice({
  name: 'myTransactions',
  initialState,
  reducers: {
    /** The next visit starts without a search, and must not show the hits of this one. */
    sellingTabClosed({ selling }, { payload: tab }: PayloadAction<number>) {
      // An empty keyword is falsy, so a list without a search stays for the next visit. Once an
      // entry is deleted, an answer still under way finds nothing to fill and is dropped.
      if (selling[tab]?.data?.keyword) delete selling[tab]
    },
  },
  extraReducers(builder) {
    for (const side of SIDES) {
      builder
        .addCase(TAB_OPERATIONS[side].pending, (state, action) => {
          const { tab, nextPageToken } = action.meta.arg
          // A reload keeps the entry it finds, so the held rows can stay on show while the new
          // first page is under way.
          state[side][tab] ??= { list: emptyPagedList() }
          pageRequested(state[side][tab].list, action, nextPageToken)
          // Cleared on request rather than on arrival, so a change that happens during the load
          // marks the tab again.
          if (!nextPageToken) state[side][tab].isOutOfDate = false
        })
        .addCase(TAB_OPERATIONS[side].fulfilled, (state, action) =>
          assignProfileTabDataSet(state[side][action.meta.arg.tab], action),
        )
        .addCase(TAB_OPERATIONS[side].rejected, (state, action) => failPage(state[side][action.meta.arg.tab], action))
        .addCase(STATUS_OPERATIONS[side].fulfilled, (state, { meta, payload }) => {
          const entry = state[side][IN_PROGRESS_TABS[side]]
          if (entry) refreshInProgressTransactionStatus(meta.arg.itemID, payload, entry)
          // A finished transaction now belongs to another tab, so the others must load again. The
          // in-progress tab is spared, since its row has just been removed.
          if (payload.transactionIsDone || payload.transactionIsCanceled) markOutOfDate(state[side], entry)
        })
    }

    // Redux Toolkit wants each `addCase` ahead of the first `addMatcher`, and runs a matching
    // matcher after the case. A deletion thus first removes its row and then, through the last
    // matcher, marks the selling tabs out of date.
    builder
      .addCase(getTodoCount.fulfilled, (state, { payload: { countsByAction } }) => {
        // A missing count is taken as 0: counts of 2 for the buyer and none for the seller give
        // `true` and `false`. Tabs without data are passed over, as `selectHasActiveTodos` falls
        // back to the profile for them.
        const counts = { buying: countsByAction?.buyer, selling: countsByAction?.seller }
        for (const side of SIDES) {
          const data = state[side][IN_PROGRESS_TABS[side]]?.data
          if (data) data.hasActiveTodos = (counts[side] ?? 0) > 0
        }
      })
      .addCase(actionEnded, (state) => {
        for (const side of SIDES) markOutOfDate(state[side])
      })
      .addCase(updateItemStatus.fulfilled, ({ selling }, { meta: { arg } }) => {
        if (isDeletion(arg)) removeRow(selling[api.ProfileSellingTab.Kind.Kind_LISTINGS], arg.id)
      })
      .addCase(getLocalItemsEligible.pending, ({ localEligibleItems }, action) =>
        pageRequested(localEligibleItems.eligibleItems, action, action.meta.arg?.pageId),
      )
      .addCase(getLocalItemsEligible.fulfilled, ({ localEligibleItems: held }, action) => {
        // The next page id counts only together with `hasNext`. The total is replaced only when
        // the list has accepted the page, so that the two belong to the same answer.
        const { eligibleItems: rows, hasNext, nextPageId, totalSavings } = action.payload
        const page = { rows, nextKey: hasNext ? nextPageId : undefined }
        if (pageArrived(held.eligibleItems, action, page, ({ itemId }) => itemId)) held.totalSavings = totalSavings
      })
      .addCase(getLocalItemsEligible.rejected, ({ localEligibleItems }, action) =>
        pageFailed(localEligibleItems.eligibleItems, action),
      )
      .addMatcher(isAnyOf(activateItems.pending, deactivateItems.pending), (state) => {
        state.isUpdatingListings = true
      })
      .addMatcher(
        isAnyOf(isFulfilled(activateItems, deactivateItems), isRejected(activateItems, deactivateItems)),
        (state) => {
          // A failed switch lowers the flag too, or it would stay up after an error.
          state.isUpdatingListings = false
        },
      )
      .addMatcher(
        isFulfilled(
          sellItem,
          updateItem,
          updateItemStatus,
          dropItemPrice,
          patchBulkApplyLocal,
          acceptOfferAsSeller,
          postMeetupSurveyResponse,
        ),
        ({ selling }) => markOutOfDate(selling),
      )
  },
})

export const { sellingTabClosed } = myTransactionsSlice.actions

/**
 * The return type names `undefined` because indexing a `Record` by number wouldn't warn of a tab
 * that hasn't been requested yet.
 */
export const selectTab = ({ myTransactions }: AppState, side: TransactionSide, tab: number): TabEntry | undefined =>
  myTransactions[side][tab]

/** The profile's count stands in until the tab has loaded. */
export const selectHasActiveTodos = (state: AppState, side: TransactionSide) =>
  selectTab(state, side, IN_PROGRESS_TABS[side])?.data?.hasActiveTodos ??
  !!state.myProfile.todoActionCounts?.[side === 'buying' ? 'buyer' : 'seller']
