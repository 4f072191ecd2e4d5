import { useEffect, useRef } from 'react'
import type { HoldableTileProps } from './HoldableTile'
import { ItemTilePressable } from './ItemTilePressable'
import { HOLD_MS, type HoldListener } from './useLongPress'

/** A finger that travels further before the hold means to scroll. */
const SLOP = 10

/** A tile at rest costs one handler: all listening starts when a finger comes down. */
export function HoldableTile({ listener, ...tileProps }: HoldableTileProps) {
  const stopFollowing = useRef<() => void>(undefined)
  useEffect(() => () => stopFollowing.current?.(), [])
  return (
    <ItemTilePressable
      {...tileProps}
      onPointerDown={({ nativeEvent: down }) => {
        if (down.isPrimary && down.button === 0) stopFollowing.current = followPointer(down, listener)
      }}
    />
  )
}

function followPointer(down: Pick<PointerEvent, 'pointerId' | 'clientX' | 'clientY'>, listener: HoldListener) {
  const following = new AbortController()
  const options = { signal: following.signal, capture: true, passive: false }
  const prevent = (event: Event) => event.cancelable && event.preventDefault()
  let isHeld = false

  const timer = setTimeout(() => {
    isHeld = true
    document.addEventListener('touchmove', prevent, options)
    listener.onHold()
  }, HOLD_MS)

  function stop(report?: () => void) {
    clearTimeout(timer)
    following.abort()
    if (isHeld) report?.()
  }

  const on = (type: `pointer${'move' | 'up' | 'cancel'}`, handle: (event: PointerEvent) => void) =>
    document.addEventListener(type, (event) => event.pointerId === down.pointerId && handle(event), options)

  on('pointermove', ({ clientX, clientY }) => {
    if (isHeld) listener.onMove(clientX, clientY)
    else if (Math.hypot(clientX - down.clientX, clientY - down.clientY) > SLOP) stop()
  })
  on('pointerup', () => stop(listener.onLift))
  on('pointercancel', () => stop(listener.onCancel))
  // The browser's own answers to a resting finger.
  for (const type of ['contextmenu', 'selectstart']) document.addEventListener(type, prevent, options)

  return () => stop()
}
