import { KeyboardAvoidingView, type KeyboardAvoidingViewProps } from 'react-native'

export function PlatformKeyboardAvoidingView(props: KeyboardAvoidingViewProps) {
  return <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={0} enabled {...props} />
}
