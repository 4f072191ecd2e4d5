/*
 * Turns an alert request into the content that `presentAlert` takes, filling in the dismiss button
 * and the options. The hook's `showAlert` presents each request as it comes, while `showAlertOnce`
 * keeps a module-wide set of open topics and wraps the handlers of the buttons and of the
 * dismissal to free the topic again.
 */
import { Platform } from 'react-native'
import { t } from '@/locales/i18n'
import { presentAlert } from '@/platform/alert'
import type { AlertButton, AlertContent, AlertOptions } from '@/platform/alertTypes'

type AlertRequest = {
  title?: string
  message?: string
  actionButtons?: AlertButton[]
  dismissButton?: AlertButton
  options?: AlertOptions
}

function toContent({ title = '', message, actionButtons = [], dismissButton, options }: AlertRequest): AlertContent {
  // Fields of `dismissButton` win over these defaults, even an `onPress` that is present but
  // undefined.
  const dismiss: AlertButton = {
    text: t(actionButtons.length > 0 ? 'common:cancel' : 'common:ok'),
    style: 'cancel',
    onPress: options?.onDismiss,
    ...dismissButton,
  }
  // On Android the actions A and B end up as dismiss, B, A. The copy keeps `reverse` from changing
  // the caller's array.
  const actions = Platform.OS === 'android' ? [...actionButtons].reverse() : actionButtons
  return { title, message, buttons: [dismiss, ...actions], options: { cancelable: true, ...options } }
}

const alerts = { showAlert: (request: AlertRequest) => presentAlert(toContent(request)) }

export const useAlert = () => alerts

const openTopics = new Set<string>()

/** Does nothing while an alert on the same topic is still open. */
export function showAlertOnce(topic: string, request: AlertRequest) {
  if (openTopics.has(topic)) return
  openTopics.add(topic)

  // Frees the topic first, so that `then` can already show the next alert on it.
  const closing = (then?: () => void) => () => {
    openTopics.delete(topic)
    then?.()
  }
  const { buttons, options, ...texts } = toContent(request)
  presentAlert({
    ...texts,
    buttons: buttons.map((button) => ({ ...button, onPress: closing(button.onPress) })),
    options: { ...options, onDismiss: closing(options.onDismiss) },
  })
}
