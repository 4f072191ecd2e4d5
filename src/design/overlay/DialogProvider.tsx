/*
 * Lets any component below it open the app's single dialog with `showDialog`. The options live in
 * state for drawing and in a ref for deciding at once whether a close request still counts. The
 * finished dialog element goes into a context, so that either this provider or an open `Modal` can
 * draw it, whichever `useHoldsAppDialog` picks. Closing passes through one function, which asks
 * `onDismiss` first and runs the pressed button's action last.
 */
import { createContext, type ReactNode, use, useCallback, useMemo, useRef, useState } from 'react'
import { TextButton, type TextButtonProps } from '../button/TextButton'
import type { TextButtonKind } from '../button/textButtonKinds'
import { Dialog, type DialogProps } from './Dialog'
import { DialogContent, type DialogContentProps } from './DialogContent'
import { AppDialogElementContext, InsideAppDialogContext, useHoldsAppDialog } from './modalStack'

/**
 * Counted in characters: "Try again" has 9 and allows a row, "Open settings" has 13 and stacks the
 * buttons.
 */
const LONGEST_TITLE_IN_ROW = 11

export type DialogButtonProps = Partial<TextButtonProps> & { title: string }

export type DialogOptions = Omit<DialogContentProps, 'primaryButton' | 'secondaryButton'> & {
  /** A body of one's own; shown only when the options have no key `bodyText`. */
  content?: ReactNode
  primaryButtonProps?: DialogButtonProps
  secondaryButtonProps?: DialogButtonProps
  dialogProps?: Partial<DialogProps>
  /** Runs on every close request, the buttons' included. Returning false keeps the dialog. */
  onDismiss?: () => unknown
}

type DialogContextValue = { isVisible: boolean; showDialog: (options: string | DialogOptions) => void }

export const DialogContext = createContext<DialogContextValue | null>(null)

export function useDialog() {
  const dialog = use(DialogContext)
  if (!dialog) throw new Error("DialogContext isn't available")
  return dialog
}

export function DialogProvider({ children }: { children: ReactNode }) {
  // The options outlast the hiding, so that the text stays during the fade.
  const [options, setOptions] = useState<DialogOptions>({})
  const [isVisible, setIsVisible] = useState(false)
  // Known at once: a second press can arrive before the next render.
  const openOptions = useRef<DialogOptions>(undefined)

  const showDialog = useCallback((request: string | DialogOptions) => {
    // A bare string becomes the body of a dialog without buttons of its own. The ref is set before
    // the state, so a press on the previous dialog is already out of date.
    openOptions.current = typeof request === 'string' ? { bodyText: request } : request
    setOptions(openOptions.current)
    setIsVisible(true)
  }, [])

  const dialog = useMemo(() => {
    const close = (action?: () => void) => {
      // After the first press closes the dialog the ref is undefined, so a second press stops here
      // and runs neither `onDismiss` nor the action.
      if (openOptions.current !== options) return
      const mayClose = options.onDismiss?.() !== false
      // `onDismiss` may have opened the next dialog.
      if (mayClose && openOptions.current === options) {
        openOptions.current = undefined
        setIsVisible(false)
      }
      // Runs even if `onDismiss` kept the dialog open. Coming after the hiding, it may call
      // `showDialog`: the later `setIsVisible(true)` wins and the new options replace the old.
      action?.()
    }
    return <AppDialog options={options} isVisible={isVisible} onClose={close} />
  }, [options, isVisible])

  const value = useMemo(() => ({ isVisible, showDialog }), [isVisible, showDialog])
  // Called without a modal's entry, this asks on behalf of the app's root. `AppDialogOutlet` in
  // `Modal` asks the same for its own entry.
  const standsAtRoot = useHoldsAppDialog()
  return (
    <DialogContext value={value}>
      <AppDialogElementContext value={dialog}>
        {children}
        {standsAtRoot && dialog}
      </AppDialogElementContext>
    </DialogContext>
  )
}

type AppDialogProps = { options: DialogOptions; isVisible: boolean; onClose: (action?: () => void) => void }

function AppDialog({ options, isVisible, onClose }: AppDialogProps) {
  const { primaryButtonProps, secondaryButtonProps } = options
  const hasLongTitle = [primaryButtonProps, secondaryButtonProps].some(
    (props) => props && props.title.length > LONGEST_TITLE_IN_ROW,
  )
  // `onPress` follows the spread and replaces the caller's, which `onClose` then runs as its
  // action.
  const button = (kind: TextButtonKind, props?: DialogButtonProps) =>
    props && (
      <TextButton {...props} kind={props.kind ?? kind} onPress={(event) => onClose(() => props.onPress?.(event))} />
    )

  // The backdrop is switched off, while the back button works even without a close button.
  // `dialogProps` comes last and can replace any of these, including the handlers that close the
  // dialog.
  return (
    <InsideAppDialogContext value={true}>
      <Dialog
        isVisible={isVisible}
        onBackdropPress={undefined}
        onBackButtonPress={onClose}
        onCloseButtonPress={onClose}
        {...options.dialogProps}
      >
        {'bodyText' in options ? (
          <DialogContent
            {...options}
            buttonOrientation={options.buttonOrientation ?? (hasLongTitle ? 'vertical' : 'horizontal')}
            primaryButton={button('filledPrimary', primaryButtonProps)}
            secondaryButton={button('text', secondaryButtonProps)}
          />
        ) : (
          options.content
        )}
      </Dialog>
    </InsideAppDialogContext>
  )
}
