import { useRef } from 'react'
import type { ModalHandle } from '@/design'
import type { api } from '@/schema/api'

/** The opener owns the visibility. */
export type OrderDialogProps = { visible: boolean; onCloseButtonPress: () => void }

export type ButtonDialogProps = OrderDialogProps & { button: api.OrderStatusTimelineState.ActionButton }

/** Spread `dialogProps` onto the `Dialog`. `closeThen` makes a button's handler whose step waits until it has gone. */
export function useClosingDialog({ visible, onCloseButtonPress }: OrderDialogProps) {
  const ref = useRef<ModalHandle>(null)
  const closeThen = (step: () => void) => () => {
    ref.current?.runAfterInteractions(step)
    onCloseButtonPress()
  }
  return { dialogProps: { ref, isVisible: visible, onCloseButtonPress }, closeThen }
}
