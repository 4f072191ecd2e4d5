/*
 * Holds the sticker packs, the recent stickers, and which pack and sticker are selected. Requests
 * and stored preferences fill the lists, the drawer's presses set the selection, and the selector
 * at the end turns both into the stickers to show.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { getUserStickerPacks } from '@/core/api/endpoints/stickerPacks'
import { addRecentSticker, restoreRecentStickers } from '@/core/preferences/stickerPreferences'
import type { AppState } from '@/core/store/types'
import type { api } from '@/schema/api'

type StickersState = {
  stickerPacks: api.StickerPack[]
  /** Of the latest request for the packs. */
  packsStatus: 'loading' | 'loaded' | 'failed'
  /**
   * Stays set while the recent stickers are shown, so leaving them can return to it.
   */
  selectedStickerPack?: api.StickerPack
  selectedSticker?: api.Sticker
  /** Newest first. */
  recentStickers: api.Sticker[]
  shouldShowRecentStickers: boolean
}

const initialState: StickersState = {
  stickerPacks: [],
  packsStatus: 'loading',
  recentStickers: [],
  shouldShowRecentStickers: false,
}

export const stickersSlice = createSlice({
  name: 'stickers',
  initialState,
  reducers: {
    updateSelectedStickerPack(state, { payload }: PayloadAction<{ stickerPack: api.StickerPack }>) {
      state.selectedStickerPack = payload.stickerPack
      state.shouldShowRecentStickers = false
    },
    updateSelectedSticker(state, { payload }: PayloadAction<{ sticker: api.Sticker }>) {
      state.selectedSticker = payload.sticker
    },
    clearSelectedSticker(state) {
      state.selectedSticker = undefined
    },
    updateShouldShowRecentStickers(state, { payload }: PayloadAction<{ shouldShow: boolean }>) {
      state.shouldShowRecentStickers = payload.shouldShow
    },
  },
  extraReducers(builder) {
    builder
      .addCase(getUserStickerPacks.pending, (state) => {
        state.packsStatus = 'loading'
      })
      .addCase(getUserStickerPacks.fulfilled, (state, { payload: { stickerPacks } }) => {
        state.packsStatus = 'loaded'
        state.stickerPacks = stickerPacks
        // Every successful load selects the first pack again. If the answer is empty, the earlier
        // selection stays.
        state.selectedStickerPack = stickerPacks[0] ?? state.selectedStickerPack
      })
      .addCase(getUserStickerPacks.rejected, (state, { meta }) => {
        // An aborted request leaves the status at 'loading'.
        if (!meta.aborted) state.packsStatus = 'failed'
      })
      .addCase(restoreRecentStickers.fulfilled, (state, { payload }) => {
        state.recentStickers = payload
        // The drawer starts with the recent stickers if any were stored, otherwise with the
        // selected pack.
        state.shouldShowRecentStickers = payload.length > 0
      })
      .addCase(addRecentSticker.fulfilled, (state, { payload }) => {
        // The payload is the whole list, not the added sticker. The view doesn't switch.
        state.recentStickers = payload
      })
  },
})

export const {
  updateSelectedStickerPack,
  updateSelectedSticker,
  clearSelectedSticker,
  updateShouldShowRecentStickers,
} = stickersSlice.actions

/**
 * One shared array, because a new [] on each call would look like a change to the components that
 * select it.
 */
const NO_STICKERS: api.Sticker[] = []

export const makeSelectVisibleStickers =
  () =>
  ({ stickers }: AppState) =>
    stickers.shouldShowRecentStickers
      ? stickers.recentStickers
      : (stickers.selectedStickerPack?.stickers ?? NO_STICKERS)
