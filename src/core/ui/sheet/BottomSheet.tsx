import { type ComponentProps, useEffect, useState } from 'react'
import { Keyboard, Platform, Pressable, StyleSheet, useWindowDimensions, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useAppStore } from '@/core/store/hooks'
import {
  CloseButton,
  colors,
  ICON_BUTTON_SMALL_SIZE,
  Modal,
  maxFontSizeMultipliers,
  PlatformKeyboardAvoidingView,
  spacings,
  Text,
  useIsAccessibilityFontScale,
} from '@/design'

interface Props extends ComponentProps<typeof Modal> {
  title?: string
  noPadding?: boolean
  showCloseButton?: boolean
  autoDismissKeyboard?: boolean
  /** Only asks: the panel stays until `isVisible` is false. */
  onClose?: () => void
}

/** A panel that its screen shows and hides by itself. A sheet that is a route is a `BottomSheetScreen`. */
export function BottomSheet({
  isVisible,
  title,
  noPadding = false,
  showCloseButton = true,
  autoDismissKeyboard = true,
  style,
  children,
  onClose,
  ...props
}: Props) {
  const isShown = useVisibilityAfterKeyboard(isVisible, autoDismissKeyboard)
  const { height } = useWindowDimensions()
  const { bottom } = useSafeAreaInsets()
  const lines = useIsAccessibilityFontScale() ? 2 : 1
  const closeButton = showCloseButton && (
    <CloseButton
      color={colors.mediumGray}
      style={title === undefined ? styles.floatingClose : styles.close}
      onPress={onClose}
    />
  )

  return (
    <Modal
      isVisible={isShown}
      hasBackdrop
      style={[styles.modal, style]}
      onBackdropPress={onClose}
      onBackButtonPress={onClose}
      {...props}
    >
      <PlatformKeyboardAvoidingView style={styles.avoider}>
        <Pressable
          accessible={false}
          tabIndex={-1}
          android_disableSound
          style={[styles.panel, { paddingBottom: bottom }]}
          onPress={dismissKeyboard}
        >
          {title === undefined ? (
            closeButton
          ) : (
            <View style={styles.titleRow}>
              <Text
                typography="h4"
                accessibilityRole="header"
                numberOfLines={lines}
                maxFontSizeMultiplier={maxFontSizeMultipliers.small}
                style={styles.title}
              >
                {title}
              </Text>
              {closeButton}
            </View>
          )}
          <View style={[!noPadding && styles.content, { maxHeight: height * 0.8 }]}>{children}</View>
        </Pressable>
      </PlatformKeyboardAvoidingView>
    </Modal>
  )
}

// In the browser a click on a field rises to the panel, which would take the focus away again.
const dismissKeyboard = Platform.OS === 'web' ? undefined : Keyboard.dismiss

function useVisibilityAfterKeyboard(isVisible: boolean, autoDismissKeyboard: boolean) {
  const store = useAppStore()
  const [isShown, setIsShown] = useState(isVisible)

  useEffect(() => {
    const mustDismiss = autoDismissKeyboard && store.getState().system.isKeyboardShown
    if (!mustDismiss || !isVisible) {
      setIsShown(isVisible)
      if (mustDismiss) Keyboard.dismiss()
      return
    }
    const listener = Keyboard.addListener('keyboardDidHide', () => {
      listener.remove()
      setIsShown(true)
    })
    Keyboard.dismiss()
    return () => listener.remove()
  }, [isVisible, autoDismissKeyboard, store])

  return isShown
}

const styles = StyleSheet.create({
  modal: { justifyContent: 'flex-end' },
  avoider: { flexGrow: 0, flexBasis: 'auto' },
  panel: { backgroundColor: colors.white, borderTopLeftRadius: 4, borderTopRightRadius: 4, cursor: 'auto' },
  titleRow: { flexDirection: 'row', alignItems: 'center', padding: spacings.xSmall },
  title: { flex: 1, textAlign: 'center', marginHorizontal: ICON_BUTTON_SMALL_SIZE },
  close: { position: 'absolute', end: spacings.xSmall - 5 },
  floatingClose: { position: 'absolute', top: spacings.xSmall, end: spacings.xSmall - 5, zIndex: 1 },
  content: { margin: spacings.xSmall },
})
