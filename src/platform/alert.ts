import { Alert } from 'react-native'
import type { AlertContent } from './alertTypes'

const SECOND_PRESS_MS = 400

let latest: AlertContent | undefined

export function presentAlert(alert: AlertContent) {
  const { title, message, buttons, options } = alert
  const openedAt = Date.now()
  latest = alert

  // Only Android calls this, also for a press beside the alert, where the second half of a double press can land. An
  // alert that the next one replaces is dismissed too: it must stay away, or the two would take turns for ever.
  function onDismiss() {
    if (latest === alert && Date.now() - openedAt < SECOND_PRESS_MS) presentAlert(alert)
    else options.onDismiss?.()
  }

  Alert.alert(title, message, buttons, { ...options, onDismiss })
}
