import { useMemo, useRef, useState } from 'react'
import { usePanGesture } from 'react-native-gesture-handler'
import { haptics } from '@/platform/haptics'
import { lockPageScroll } from '@/platform/pageScroll'
import { type ActionLayouts, findSelectedAction, type QuickAction } from './quickActions'

const HOLD_MS = 500

type Hold = { isFingerDown: boolean; selectedAction?: QuickAction }

/** Hold, slide onto an action, lift. `hold` lasts from the recognised hold until `finish` is called. */
export function useLongPress() {
  const [hold, setHold] = useState<Hold>()
  const selected = useRef<QuickAction>(undefined)
  const actionLayouts = useRef<ActionLayouts>(new Map()).current

  // A pan rather than a long press: it gives way to scrolling before the hold, and follows the finger after it.
  const longPressGesture = usePanGesture(
    useMemo(() => {
      let unlockScroll: (() => void) | undefined
      return {
        activateAfterLongPress: HOLD_MS,
        runOnJS: true,
        disableReanimated: true,
        // The detector's own prop is lost when these settings are applied, and the tile would block scrolling.
        touchAction: 'manipulation' as const,
        onActivate() {
          unlockScroll = lockPageScroll()
          selected.current = undefined
          actionLayouts.clear()
          haptics.lightImpact()
          setHold({ isFingerDown: true })
        },
        onUpdate({ absoluteX, absoluteY }: { absoluteX: number; absoluteY: number }) {
          const selectedAction = findSelectedAction(actionLayouts, absoluteX, absoluteY)
          if (selectedAction === selected.current) return
          selected.current = selectedAction
          if (selectedAction) haptics.lightImpact()
          setHold({ isFingerDown: true, selectedAction })
        },
        onDeactivate({ canceled }: { canceled: boolean }) {
          unlockScroll?.()
          if (canceled) return setHold(undefined)
          if (selected.current) haptics.success()
          setHold({ isFingerDown: false, selectedAction: selected.current })
        },
      }
    }, [actionLayouts]),
  )

  return { longPressGesture, hold, actionLayouts, finish: () => setHold(undefined) }
}
