import { useMemo } from 'react'
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler'
import { ItemTilePressable, type ItemTileProps } from './ItemTilePressable'
import { HOLD_MS, type HoldListener } from './useLongPress'

export type HoldableTileProps = ItemTileProps & { listener: HoldListener }

export function HoldableTile({ listener, ...tileProps }: HoldableTileProps) {
  // A pan rather than a long press: it gives way to scrolling before the hold, and follows the finger after it.
  const gesture = usePanGesture(
    useMemo(
      () => ({
        activateAfterLongPress: HOLD_MS,
        runOnJS: true,
        disableReanimated: true,
        onActivate: listener.onHold,
        onUpdate: (finger: { absoluteX: number; absoluteY: number }) =>
          listener.onMove(finger.absoluteX, finger.absoluteY),
        onDeactivate: ({ canceled }: { canceled: boolean }) => (canceled ? listener.onCancel() : listener.onLift()),
      }),
      [listener],
    ),
  )
  return (
    <GestureDetector gesture={gesture}>
      <ItemTilePressable {...tileProps} />
    </GestureDetector>
  )
}
