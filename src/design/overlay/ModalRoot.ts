// On Android a modal is a window of its own, whose gestures need a root of their own.
export { GestureHandlerRootView as ModalRoot } from 'react-native-gesture-handler'
