import { Alert } from 'react-native'
import type { AlertContent } from './alertTypes'

const SECOND_PRESS_MS = 400

let latest: AlertContent | undefined

export function presentAlert(alert: AlertContent) {
  const { title, message, buttons, options } = alert
  const openedAt = Date.now()
  latest = alert

  // Only Android reports it, for a press beside the alert too: there the second half of a double press ends up.
  // An alert also goes when the next one comes, and must not come back then, or the two would take turns for ever.
  function onDismiss() {
    if (latest === alert && Date.now() - openedAt < SECOND_PRESS_MS) presentAlert(alert)
    else options.onDismiss?.()
  }

  Alert.alert(title, message, buttons, { ...options, onDismiss })
}
