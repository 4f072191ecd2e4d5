import { type PanGestureActiveEvent, usePanGesture } from 'react-native-gesture-handler'
import { scheduleOnRN } from 'react-native-worklets'
import { ignoreClickAfterDrag } from '@/platform/dragClick'

const VERTICAL_SLOP = 10

/** The handlers are worklets. */
type Options = {
  enabled: boolean
  /** How far a finger moves before this counts as a drag. Of two nested ones, the smaller wins. */
  slop: number
  onStart?: () => void
  onMove: (event: PanGestureActiveEvent) => void
  onEnd: (event: PanGestureActiveEvent & { canceled: boolean }) => void
}

/** A one-finger drag to the side that leaves vertical scrolling alone. */
export function useSidewaysPan({ enabled, slop, onStart, onMove, onEnd }: Options) {
  const settings = {
    enabled,
    maxPointers: 1,
    activeOffsetX: bothWays(slop),
    failOffsetY: bothWays(VERTICAL_SLOP),
    // The detector's own prop is lost whenever these settings are applied.
    touchAction: 'pan-y',
    onActivate: () => {
      'worklet'
      scheduleOnRN(ignoreClickAfterDrag)
      onStart?.()
    },
    onUpdate: onMove,
    onDeactivate: onEnd,
  }
  return usePanGesture(settings)
}

const bothWays = (distance: number): [number, number] => [-distance, distance]
