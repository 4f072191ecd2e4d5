/*
 * Wraps two calls of the Braze module as thunks, without going through `endpoint` or the backend's
 * routes.
 */
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { braze } from '@/platform/braze'

export const getContentCards = createAsyncThunk('braze/getContentCards', () => braze.getContentCards())

export const requestContentCards = createAsyncThunk('braze/requestContentCards', () =>
  braze.requestContentCardsRefresh(),
)
