/*
 * Shows a card in the middle of a `Modal`, with scrolling content, an optional banner and a close
 * button. It turns the close button's handler into the answer for the backdrop and the back
 * button, then lets the remaining props override that. Visibility belongs to the caller: a press
 * only reports the wish to close.
 */
import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { IconButton } from '../button/IconButton'
import { PlatformKeyboardAvoidingView } from '../layout/PlatformKeyboardAvoidingView'
import { testIDs } from '../testIDs'
import { colors } from '../tokens/colors'
import { spacings } from '../tokens/spacings'
import { Modal, type ModalProps } from './Modal'

export type DialogProps = ModalProps & {
  showCloseButton?: boolean
  bannerImage?: ReactNode
  contentStyle?: StyleProp<ViewStyle>
  /** Also answers the backdrop and the back button, as long as the close button shows. */
  onCloseButtonPress?: () => void
}

export function Dialog({
  showCloseButton = true,
  bannerImage,
  contentStyle,
  style,
  testID,
  children,
  onCloseButtonPress,
  ...props
}: DialogProps) {
  const { t } = useTranslation()
  // Read outside the `Modal`, so these are the insets of the provider around the dialog and not of
  // the one that the modal sets up for its content.
  const insets = useSafeAreaInsets()
  const ids = testIDs.components.Dialog(testID)
  // With the close button hidden, the backdrop and the back button do nothing either, unless the
  // caller passes handlers for them.
  const onCloseRequest = showCloseButton ? onCloseButtonPress : undefined
  // `props` must follow the defaults: passing `onBackdropPress` as undefined switches off the
  // backdrop alone. The close button calls its handler without the press event, because a handler
  // may take an optional argument of another kind, as the one in `DialogProvider` does. The button
  // comes after the scroll view, so it lies on top and stays put while the content scrolls.
  return (
    <Modal
      hasBackdrop
      animationIn="fadeIn"
      animationOut="fadeOut"
      testID={ids.ID}
      style={[styles.window, style]}
      onBackdropPress={onCloseRequest}
      onBackButtonPress={onCloseRequest}
      {...props}
    >
      <PlatformKeyboardAvoidingView
        behavior="position"
        style={[styles.place, { marginTop: spacings.small + insets.top, marginBottom: spacings.small + insets.bottom }]}
        contentContainerStyle={styles.shrink}
      >
        <View style={styles.card}>
          <ScrollView alwaysBounceVertical={false} keyboardShouldPersistTaps="handled" style={styles.scroll}>
            {bannerImage}
            <View style={[styles.content, contentStyle]}>{children}</View>
          </ScrollView>
          {showCloseButton && (
            <IconButton
              type={bannerImage ? { name: 'withBackground', style: 'filledDark' } : { name: 'iconOnly' }}
              iconKind="close_24"
              iconColor={colors.darkGray}
              accessibilityLabel={t('accessibility:close')}
              testID={ids.closeButton.ID}
              style={styles.closeButton}
              onPress={() => onCloseButtonPress?.()}
            />
          )}
        </View>
      </PlatformKeyboardAvoidingView>
    </Modal>
  )
}

/**
 * Each box from `place` down to `card` may shrink, so content taller than the window scrolls
 * instead of pushing the card off the screen. `flexGrow: 0` keeps the scroll view no taller than
 * short content.
 */
const styles = StyleSheet.create({
  window: { alignItems: 'center', marginHorizontal: spacings.small },
  place: { width: '100%', maxWidth: 336, flexShrink: 1 },
  shrink: { flexShrink: 1 },
  card: {
    flexShrink: 1,
    marginVertical: spacings.small,
    borderRadius: 4,
    overflow: 'hidden',
    backgroundColor: colors.white,
  },
  scroll: { flexGrow: 0 },
  content: { paddingTop: spacings.standard, paddingBottom: spacings.medium, paddingHorizontal: spacings.xSmall },
  closeButton: { position: 'absolute', top: spacings.xSmall, end: spacings.xSmall },
})
