/*
 * Keeps the server data of the transfer screens, the transfer being made and its send status.
 * Loads of the history, the terms, the fee and the cards go through shared helpers on pending,
 * fulfilled and rejected, while a cancelled deposit or a deleted card replaces its list straight
 * from the answer. The form starts a transfer with updateActiveTransfer, and the sending hook then
 * moves the status on with updateSendStatus. The selectors read `state.transfer`, so the reducer
 * must be mounted under that key.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { deleteInstantPayCard, getInstantPayCards, getInstantPayFee } from '@/core/api/endpoints/instantPay'
import {
  getTransferHistory,
  postCancelDirectDeposit,
  postDirectDepositRequest,
  postTransferInit,
} from '@/core/api/endpoints/transfer'
import { emptyLoadable, type Loadable, loadArrived, loadFailed, loadRequested } from '@/core/store/loadable'
import { emptyPagedList, type PagedList, pageArrived, pageFailed, pageRequested } from '@/core/store/pagedList'
import type { AppState } from '@/core/store/types'
import type { api } from '@/schema/api'
import type { TransferType } from './transferRules'

/** The fee comes out of the amount. */
export type ActiveTransfer = { transferType: TransferType; transferAmount: number; transferFee: number }

/** "unknown": no answer came, so the backend may have paid. */
export type SendStatus = 'ready' | 'sending' | 'sent' | 'unknown'

/**
 * The optional fields are missing until a transfer is begun or a deposit request succeeds; the
 * lists and loadables exist from the start.
 */
type TransferState = {
  transferHistories: PagedList<api.TransferHistory>
  transferInit: Loadable<api.PostTransferInitResponse>
  instantPayFee: Loadable<api.InstantPayFeeResponse>
  instantPayCards: Loadable<api.InstantPayCard[]>
  activeTransfer?: ActiveTransfer
  /** Of the active transfer. Kept here, since its summary can be left and opened again. */
  sendStatus: SendStatus
  /**
   * The answer to the last deposit request that succeeded. Beginning another transfer does not
   * clear it.
   */
  directDepositTransfer?: api.BillsResponse
}

const initialState: TransferState = {
  transferHistories: emptyPagedList(),
  transferInit: emptyLoadable(),
  instantPayFee: emptyLoadable(),
  instantPayCards: emptyLoadable(),
  sendStatus: 'ready',
}

export const transferSlice = createSlice({
  name: 'transfer',
  initialState,
  reducers: {
    // Both fields change in one action. If the status stayed at 'sent' or 'unknown' from the
    // transfer before, the new one could not be sent, since sending starts from 'ready' alone.
    updateActiveTransfer(state, { payload }: PayloadAction<ActiveTransfer>) {
      // A new object even when kind and amount are the same as before, which is how a late answer
      // can tell the old transfer from the new one.
      state.activeTransfer = payload
      state.sendStatus = 'ready'
    },
    // Does not check which transfer the status belongs to; the caller must do so before it
    // dispatches.
    updateSendStatus(state, { payload }: PayloadAction<SendStatus>) {
      state.sendStatus = payload
    },
  },
  extraReducers(builder) {
    builder
      .addCase(getTransferHistory.pending, (state, action) => pageRequested(state.transferHistories, action))
      .addCase(getTransferHistory.fulfilled, (state, action) => {
        pageArrived(state.transferHistories, action, { rows: action.payload.transferHistories })
      })
      .addCase(getTransferHistory.rejected, (state, action) => pageFailed(state.transferHistories, action))
      // Replaced as a whole, so that a load from before the change no longer counts.
      .addCase(postCancelDirectDeposit.fulfilled, (state, { payload }) => {
        // The answer carries the list after the change, so no reload is needed to show it.
        state.transferHistories = { rows: payload.transferHistories, status: 'loaded', nextPageStatus: 'idle' }
      })
      .addCase(deleteInstantPayCard.fulfilled, (state, { payload }) => {
        // Swaps the whole loadable as well, dropping whatever an earlier request had recorded in
        // it.
        state.instantPayCards = { status: 'loaded', data: payload.instantPayCards }
      })
      .addCase(getInstantPayCards.pending, (state, action) => loadRequested(state.instantPayCards, action))
      .addCase(getInstantPayCards.fulfilled, (state, action) => {
        loadArrived(state.instantPayCards, action, action.payload.instantPayCards)
      })
      .addCase(getInstantPayCards.rejected, (state, action) => loadFailed(state.instantPayCards, action))
      .addCase(postTransferInit.pending, (state, action) => loadRequested(state.transferInit, action))
      .addCase(postTransferInit.fulfilled, (state, action) => {
        loadArrived(state.transferInit, action, action.payload)
      })
      .addCase(postTransferInit.rejected, (state, action) => loadFailed(state.transferInit, action))
      .addCase(getInstantPayFee.pending, (state, action) => loadRequested(state.instantPayFee, action))
      .addCase(getInstantPayFee.fulfilled, (state, action) => {
        loadArrived(state.instantPayFee, action, action.payload)
      })
      .addCase(getInstantPayFee.rejected, (state, action) => loadFailed(state.instantPayFee, action))
      .addCase(postDirectDepositRequest.fulfilled, (state, { payload }) => {
        // Set on success only, so a request that is running or has failed leaves the earlier
        // answer in place.
        state.directDepositTransfer = payload
      })
  },
})

export const { updateActiveTransfer, updateSendStatus } = transferSlice.actions

export const selectTransferHistories = (state: AppState) => state.transfer.transferHistories
export const selectTransferInit = (state: AppState) => state.transfer.transferInit
export const selectInstantPayFee = (state: AppState) => state.transfer.instantPayFee
export const selectInstantPayCards = (state: AppState) => state.transfer.instantPayCards
/**
 * Returns the stored object itself and not a copy, because useSendTransfer compares it by
 * reference.
 */
export const selectActiveTransfer = (state: AppState) => state.transfer.activeTransfer
export const selectSendStatus = (state: AppState) => state.transfer.sendStatus
