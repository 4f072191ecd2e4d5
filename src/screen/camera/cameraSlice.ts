/*
 * Keeps one flag in the store that tells whether images are being compressed; it starts as false
 * and changes by action.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'

export const cameraSlice = createSlice({
  name: 'camera',
  initialState: { isCompressingImages: false },
  reducers: {
    updateIsCompressingImages(state, { payload }: PayloadAction<{ isCompressingImages: boolean }>) {
      state.isCompressingImages = payload.isCompressingImages
    },
  },
})

export const { updateIsCompressingImages } = cameraSlice.actions
