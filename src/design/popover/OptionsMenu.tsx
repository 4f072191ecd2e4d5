/*
 * Opens a list of options from a trigger that the caller draws: in the system's action sheet on
 * iOS, and elsewhere in a PopupMenu at the trigger's measured position. Both ways end in close,
 * which calls either the chosen option's onPress or onCancel. isOpen keeps close from running
 * twice for one opening; as a ref it changes at once, without waiting for a render.
 */
import { type ComponentRef, type ReactNode, type Ref, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { ActionSheetIOS, Platform, type View } from 'react-native'
import { type MenuOption, PopupMenu } from './PopupMenu'
import type { Rect } from './placeBeside'

type Props = {
  /** Draws the control that opens the menu, and attaches `ref` to it. */
  trigger: (props: { openMenu: () => void }, ref: Ref<ComponentRef<typeof View>>) => ReactNode
  options?: MenuOption[]
  cancelOptionLabel?: string
  onCancel?: () => void
}

/** The action sheet on iOS; elsewhere the kit has no menu, so one is drawn at the trigger. */
export function OptionsMenu({ trigger, options, cancelOptionLabel, onCancel }: Props) {
  const { t } = useTranslation()
  const triggerRef = useRef<ComponentRef<typeof View>>(null)
  const isOpen = useRef(false)
  const [anchor, setAnchor] = useState<Rect>()
  // Without options the trigger isn't drawn either. The check has to follow the hooks, which must
  // run on every render.
  if (!options?.length) return null

  // No chosen option means a cancellation. The open state is cleared before the callbacks run, so
  // they can call openMenu again.
  const close = (chosen?: MenuOption) => {
    if (!isOpen.current) return
    isOpen.current = false
    setAnchor(undefined)
    if (chosen) chosen.onPress()
    else onCancel?.()
  }

  const openMenu = () => {
    if (isOpen.current) return
    if (Platform.OS === 'ios') {
      showActionSheet(options, cancelOptionLabel ?? t('common:cancel'), close)
      isOpen.current = true
      return
    }
    if (!triggerRef.current) throw new Error('Illegal state')
    triggerRef.current.measureInWindow((x, y, width, height) => {
      isOpen.current = true
      setAnchor({ x, y, width, height })
    })
  }

  return (
    <>
      {trigger({ openMenu }, triggerRef)}
      {anchor && <PopupMenu anchor={anchor} options={options} onClose={close} />}
    </>
  )
}

/**
 * The cancel label goes last, so its index is options.length: with three options that is 3,
 * options[3] is undefined, and onClose takes that as a cancellation.
 */
function showActionSheet(options: MenuOption[], cancelLabel: string, onClose: (chosen?: MenuOption) => void) {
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
