import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useEffect } from 'react'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'
import type { TrackEvent } from './createTrackEvent'

/** Sends the event once, when the component mounts. */
export function useViewEvent(event: TrackEvent) {
  const dispatch = useAppDispatch()
  useEffect(() => {
    dispatch(event.trackThunk())
  }, [dispatch, event])
}

/** Tracks each time the screen has come into focus and its transition is over. */
export function useTrackOnSettledFocus(track: () => void) {
  const latest = useAutoUpdatedRef(track)
  useFocusEffect(useCallback(() => runAfterNavigation(() => latest.current()).cancel, [latest]))
}
