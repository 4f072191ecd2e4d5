/*
 * Shows options in the native iOS sheet and hands the chosen one to the caller's callback, or
 * undefined for a cancellation.
 */
import { ActionSheetIOS, Platform } from 'react-native'
import type { MenuOption } from './PopupMenu'

function show(options: MenuOption[], cancelLabel: string, onClose: (chosen?: MenuOption) => void) {
  // Without a destructive option findIndex gives -1, which is turned into undefined below; of
  // several, the first counts.
  const destructiveIndex = options.findIndex((option) => option.destructive)
  ActionSheetIOS.showActionSheetWithOptions(
    {
      options: [...options.map((option) => option.label), cancelLabel],
      cancelButtonIndex: options.length,
      disabledButtonIndices: options.flatMap((option, index) => (option.disabled ? [index] : [])),
      destructiveButtonIndex: destructiveIndex === -1 ? undefined : destructiveIndex,
    },
    (index) => onClose(options[index]),
  )
}

/** Only iOS has one. */
export const showActionSheet = Platform.OS === 'ios' ? show : undefined
