import { track } from '@/core/api/endpoints/track'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { afterPaint } from '@/platform/afterPaint'
import { api } from '@/schema/api'
import { Logger } from '@/util/logger'
import { trackThirdParty } from './trackThirdParty'

export type TrackApplier<Arg = void> = (request: api.TrackRequest, arg: Arg) => unknown

export type TrackEvent<Arg = void> = ReturnType<typeof createTrackEvent<Arg>>

/** `fill` completes the event's record. If it fails, the event goes out with the fields set so far. */
export function createTrackEvent<Arg = void>(eventId: string, fill?: TrackApplier<Arg>) {
  const trackThunk = createAsyncThunk(
    `track/${eventId}`,
    async (arg: Arg, { dispatch, getState }) => {
      const source = [...getState().system.navigationHistory.names]
      const request = new api.TrackRequest({ eventId, clientTime: Date.now() / 1000, source })
      try {
        await fill?.(request, arg)
      } catch (error) {
        if (error instanceof Error)
          Logger.warn(`track event ${eventId} produce is rejected`, { request, error: error.message })
      }
      const { currentUserID } = getState().auth
      // Most events follow a tap, whose answer on the screen comes first.
      await afterPaint()
      dispatch(track({ data: request }))
      trackThirdParty(request, currentUserID)
    },
    { shieldsInner: true },
  )
  return { eventId, trackThunk }
}
