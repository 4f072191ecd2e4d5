/*
 * Draws one button of a timeline step and decides what a press does. If the button's action has an
 * entry in the dialog table, the press shows that dialog; otherwise it runs the matching function
 * from useTimelineActions, and does nothing if there is none.
 */
import { type ComponentType, useState } from 'react'
import { api } from '@/schema/api'
import { ConfirmShipmentDialog } from '../dialogs/ConfirmShipmentDialog'
import { IMEIDialog } from '../dialogs/IMEIDialog'
import { TEVITrackingDialog } from '../dialogs/TEVITrackingDialog'
import { TimelineDialog } from '../dialogs/TimelineDialog'
import { UnderweightLabelWarningDialog } from '../dialogs/UnderweightLabelWarningDialog'
import type { ButtonDialogProps } from '../dialogs/useClosingDialog'
import { ServerButton } from '../ServerButton'
import { useTimelineActions } from './useTimelineActions'

const { Action } = api.OrderStatusTimelineState.ActionButton

/**
 * An action listed here never reaches useTimelineActions, so each action belongs in one of the two
 * tables.
 */
const DIALOGS: Record<number, ComponentType<ButtonDialogProps>> = {
  [Action.Action_DIALOG]: TimelineDialog,
  [Action.Action_OPEN_IMEI]: IMEIDialog,
  [Action.Action_OPEN_TEVI_TRACKING]: TEVITrackingDialog,
  [Action.Action_CONFIRM_SHIPMENT_MODAL]: ConfirmShipmentDialog,
  [Action.Action_UNDERWEIGHT_LABEL_WARNING_MODAL]: UnderweightLabelWarningDialog,
}

export function ActionButton({ button }: { button: api.OrderStatusTimelineState.ActionButton }) {
  const actions = useTimelineActions(button)
  const [visible, setVisible] = useState(false)
  const ButtonDialog = DIALOGS[button.action]
  // Has to stay below the hooks, which must run in the same order on every render.
  if (!button.button) return null

  // The dialog stays mounted while hidden and is told through visible, so closing it doesn't
  // unmount it.
  return (
    <>
      <ServerButton
        button={button.button}
        onPress={() => (ButtonDialog ? setVisible(true) : actions[button.action]?.())}
      />
      {ButtonDialog && <ButtonDialog button={button} visible={visible} onCloseButtonPress={() => setVisible(false)} />}
    </>
  )
}
