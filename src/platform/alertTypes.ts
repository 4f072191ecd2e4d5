/**
 * The content of an alert, shared by the phone's and the web's `presentAlert`.
 */
export type AlertButton = { text?: string; style?: 'default' | 'cancel' | 'destructive'; onPress?: () => void }
export type AlertOptions = { cancelable?: boolean; onDismiss?: () => void }
export type AlertContent = { title: string; message?: string; buttons: AlertButton[]; options: AlertOptions }
