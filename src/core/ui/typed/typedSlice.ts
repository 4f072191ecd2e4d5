import { createSlice, type PayloadAction } from '@reduxjs/toolkit'

type State = Record<`about ${string}`, string>

const initialState: State = {}

/** Texts that exist nowhere else, by their subject. They outlast their screens, but neither a sign-out nor the app. */
export const typedSlice = createSlice({
  name: 'typed',
  initialState,
  reducers: {
    type(state, { payload: { subject, text } }: PayloadAction<{ subject: string; text: string }>) {
      if (text) state[`about ${subject}`] = text
      else delete state[`about ${subject}`]
    },
  },
})
