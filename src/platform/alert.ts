import { Alert } from 'react-native'
import type { AlertContent } from './alertTypes'

export function presentAlert({ title, message, buttons, options }: AlertContent) {
  Alert.alert(title, message, buttons, options)
}
