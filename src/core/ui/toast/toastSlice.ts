import { createSlice, type PayloadAction } from '@reduxjs/toolkit'

type ToastState = {
  /** The id of the toast that shows each text, so that no text is on screen twice. */
  messages: Record<string, string>
  /** The room that the visible toasts take at the bottom of the screen. */
  totalAvoidanceOffset: number
  offsetSizeMap: Record<string, number>
}

const initialState: ToastState = { messages: {}, totalAvoidanceOffset: 0, offsetSizeMap: {} }

// Summed anew each time: adding and subtracting fractions of points would not come back to exactly 0.
const sumOffsets = (state: ToastState) => Object.values(state.offsetSizeMap).reduce((sum, offset) => sum + offset, 0)

export const toastSlice = createSlice({
  name: 'toast',
  initialState,
  reducers: {
    addMessage(state, { payload }: PayloadAction<{ id: string; message: string }>) {
      state.messages[payload.message] = payload.id
    },
    setToastAvoidanceOffset(state, { payload }: PayloadAction<{ toastId: string; offset: number }>) {
      state.offsetSizeMap[payload.toastId] = payload.offset
      state.totalAvoidanceOffset = sumOffsets(state)
    },
    cleanUpOnClose(state, { payload }: PayloadAction<{ toastId: string; message?: string }>) {
      delete state.offsetSizeMap[payload.toastId]
      state.totalAvoidanceOffset = sumOffsets(state)
      if (payload.message !== undefined) delete state.messages[payload.message]
    },
  },
})
