import { useState } from 'react'
import { haptics } from '@/platform/haptics'
import { type ActionLayouts, findSelectedAction, type QuickAction } from './quickActions'

export const HOLD_MS = 500

/** Told nothing until a finger has rested for `HOLD_MS`. Points are in the window's coordinates. */
export type HoldListener = {
  onHold: () => void
  onMove: (x: number, y: number) => void
  onLift: () => void
  onCancel: () => void
}

type Hold = { isFingerDown: boolean; selectedAction?: QuickAction; actionLayouts: ActionLayouts }

/** Hold, slide onto an action, lift. `hold` lasts from the recognised hold until `finish` is called. */
export function useLongPress() {
  const [hold, setHold] = useState<Hold>()
  const [listener] = useState(() => createListener(setHold))
  return { listener, hold, finish: () => setHold(undefined) }
}

function createListener(setHold: (hold: Hold | undefined) => void): HoldListener {
  const actionLayouts: ActionLayouts = new Map()
  let selectedAction: QuickAction | undefined
  return {
    onHold() {
      selectedAction = undefined
      actionLayouts.clear()
      haptics.lightImpact()
      setHold({ isFingerDown: true, actionLayouts })
    },
    onMove(x, y) {
      const action = findSelectedAction(actionLayouts, x, y)
      if (action === selectedAction) return
      selectedAction = action
      if (selectedAction) haptics.lightImpact()
      setHold({ isFingerDown: true, selectedAction, actionLayouts })
    },
    onLift() {
      if (selectedAction) haptics.success()
      setHold({ isFingerDown: false, selectedAction, actionLayouts })
    },
    onCancel: () => setHold(undefined),
  }
}
