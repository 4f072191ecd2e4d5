/*
 * Turns button descriptions that depend on the selection into plain toolbar buttons. Titles and
 * disabled states are computed from the number of selected rows, and a press receives the
 * selection together with its setter, so that an action can clear it afterwards.
 */
import type { TextButtonKind } from '@/design'
import { ListActionToolbar, type ToolbarButtonProps } from './ListActionToolbar'
import type { Selection } from './selection'

type SetSelection = (selection: Selection) => void

export interface BulkButtonProps {
  title: (count: number) => string
  disabled?: (count: number) => boolean
  kind?: TextButtonKind
  onPress?: (selection: Selection, setSelection: SetSelection) => void
}

export interface BulkActionsToolbarProps {
  isEditing: boolean
  selectedItemIDs: Selection
  setSelectedItemIDs: SetSelection
  primaryButtonProps?: BulkButtonProps
  secondaryButtonProps?: BulkButtonProps
  ternaryButtonProps?: BulkButtonProps
}

export function BulkActionsToolbar({
  isEditing,
  selectedItemIDs,
  setSelectedItemIDs,
  ...buttons
}: BulkActionsToolbarProps) {
  // The primary button is the condition for the whole bar: without it, the other two aren't shown
  // either.
  if (!isEditing || !buttons.primaryButtonProps) return null

  // A missing button still yields an object, only without a title, which `ListActionToolbar` draws
  // as an empty slot. That keeps the primary button at the far end.
  const describe = (button: BulkButtonProps | undefined): ToolbarButtonProps => ({
    title: button?.title(selectedItemIDs.size),
    disabled: button?.disabled?.(selectedItemIDs.size),
    kind: button?.kind,
    onPress: () => button?.onPress?.(selectedItemIDs, setSelectedItemIDs),
  })

  return (
    <ListActionToolbar
      primaryButtonProps={describe(buttons.primaryButtonProps)}
      secondaryButtonProps={describe(buttons.secondaryButtonProps)}
      ternaryButtonProps={describe(buttons.ternaryButtonProps)}
    />
  )
}
