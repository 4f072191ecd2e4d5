import { Platform } from 'react-native'
import { t } from '@/locales/i18n'
import { presentAlert } from '@/platform/alert'
import type { AlertButton, AlertOptions } from '@/platform/alertTypes'

export type AlertRequest = {
  title?: string
  message?: string
  actionButtons?: AlertButton[]
  dismissButton?: AlertButton
  options?: AlertOptions
}

function showAlert({ title = '', message, actionButtons = [], dismissButton, options }: AlertRequest) {
  const dismiss: AlertButton = {
    text: t(actionButtons.length > 0 ? 'common:cancel' : 'common:ok'),
    style: 'cancel',
    onPress: options?.onDismiss,
    ...dismissButton,
  }
  const actions = Platform.OS === 'android' ? [...actionButtons].reverse() : actionButtons
  presentAlert({ title, message, buttons: [dismiss, ...actions], options: { cancelable: true, ...options } })
}

const alerts = { showAlert }

export const useAlert = () => alerts
