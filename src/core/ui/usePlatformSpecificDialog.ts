/*
 * Shows one set of options as an alert on iOS and as a dialog elsewhere. `toAlert` recasts them
 * for the alert, which gets no `showCloseButton`.
 */
import { useMemo } from 'react'
import { Platform } from 'react-native'
import { useAlert } from '@/core/ui/useAlert'
import { useDialog } from '@/design'

type Button = { title: string; onPress?: () => void }

interface Options {
  title?: string
  bodyText?: string
  primaryButtonProps?: Button
  secondaryButtonProps?: Button
  showCloseButton?: boolean
  onDismiss?: () => void
}

/** The system's alert on iOS, the app's dialog everywhere else. */
export function usePlatformSpecificDialog() {
  const { showAlert } = useAlert()
  const { showDialog } = useDialog()

  return useMemo(
    () => ({
      showPlatformSpecificDialog({ showCloseButton, ...options }: Options) {
        if (Platform.OS === 'ios') showAlert(toAlert(options))
        else showDialog({ ...options, bodyText: options.bodyText ?? '', dialogProps: { showCloseButton } })
      },
    }),
    [showAlert, showDialog],
  )
}

function toAlert({
  title,
  bodyText,
  primaryButtonProps: primary,
  secondaryButtonProps: secondary,
  onDismiss,
}: Options) {
  // The secondary button dismisses, or the primary when it stands alone: "Delete" with "Keep"
  // gives the action "Delete" and the dismiss button "Keep", while a lone "Got it" is the dismiss
  // button and there are no actions. `onDismiss` steps in only where that button has no `onPress`.
  // With no button at all, `text` is left out so that the default label of `useAlert` stands.
  const dismissing = secondary ?? primary
  return {
    title,
    message: bodyText ?? '',
    actionButtons: primary && secondary ? [{ text: primary.title, onPress: primary.onPress }] : [],
    dismissButton: { ...(dismissing && { text: dismissing.title }), onPress: dismissing?.onPress ?? onDismiss },
  }
}
