/*
 * Draws the header row of a sheet, with a centred title between an optional start button and an
 * optional cross. The two buttons lie over the row in absolute slots, so the title alone gives the
 * row its height. Each slot reports its width, and the wider one sets the margin on both sides of
 * the title. A press beside the buttons dismisses the keyboard.
 */
import { useNavigation } from '@react-navigation/native'
import { type ComponentProps, type ReactNode, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Keyboard, Pressable, type PressableProps, StyleSheet, View } from 'react-native'
import {
  colors,
  IconButton,
  maxFontSizeMultipliers,
  spacings,
  Text,
  TextButton,
  testIDs,
  useIsAccessibilityFontScale,
} from '@/design'
import { BottomSheetScreenBackButton } from './BottomSheetScreenBackButton'

/**
 * `onPress` is required because `isTextButton` tells these props from a node by it.
 */
type LeftTextButton = Partial<ComponentProps<typeof TextButton>> & { onPress: () => void }
type LeftButton = 'default' | 'back-button' | LeftTextButton | ReactNode

export interface BottomSheetScreenHeaderProps extends Omit<PressableProps, 'children'> {
  title?: string
  leftButton?: LeftButton
  dismissable?: boolean
  onClosePress?: () => void
}

/**
 * Remaining props go to the outer `Pressable` after its own, so a caller's `onPress` replaces the
 * dismissal of the keyboard.
 */
export function BottomSheetScreenHeader({
  title,
  leftButton = 'default',
  dismissable = false,
  onClosePress,
  ...props
}: BottomSheetScreenHeaderProps) {
  const { t } = useTranslation()
  // Zero until the slot is laid out, and again for a slot that has become empty.
  const [startWidth, setStartWidth] = useState(0)
  const [endWidth, setEndWidth] = useState(0)
  // Equal margins keep the title in the middle of the row: slots 60 and 24 wide give 60 plus the
  // gap on both sides, not 60 and 24.
  const buttonWidth = Math.max(startWidth, endWidth)
  // A blank title is drawn as a no-break space, which keeps the height of one line for the
  // buttons, and is hidden from screen readers.
  const hasTitle = Boolean(title?.trim())
  const lines = useIsAccessibilityFontScale() ? 2 : 1

  return (
    <Pressable accessible={false} importantForAccessibility="no" tabIndex={-1} onPress={Keyboard.dismiss} {...props}>
      <View style={styles.content}>
        <View style={[styles.slot, styles.start]} onLayout={(event) => setStartWidth(event.nativeEvent.layout.width)}>
          <StartButton button={leftButton} />
        </View>
        <Text
          typography="h4"
          numberOfLines={lines}
          maxFontSizeMultiplier={maxFontSizeMultipliers.small}
          accessibilityRole="header"
          accessible={hasTitle}
          aria-hidden={!hasTitle}
          style={[styles.title, buttonWidth > 0 && { marginHorizontal: buttonWidth + spacings.xSmall }]}
        >
          {hasTitle ? title : '\u00a0'}
        </Text>
        <View style={[styles.slot, styles.end]} onLayout={(event) => setEndWidth(event.nativeEvent.layout.width)}>
          {dismissable && (
            <IconButton
              iconKind="close_24"
              iconColor={colors.mediumGray}
              type={{ name: 'iconOnly' }}
              accessibilityLabel={t('accessibility:close')}
              accessibilityHint={t('bottom-sheet:a11y.close-button.hint')}
              testID={testIDs.components.bottomSheet.closeButton.ID}
              style={styles.cross}
              onPress={onClosePress}
            />
          )}
        </View>
      </View>
    </Pressable>
  )
}

/**
 * Both words must be handled before the last line, since a bare string outside a `Text` is an
 * error in React Native.
 */
function StartButton({ button }: { button: LeftButton }) {
  const navigation = useNavigation()
  if (button === 'default') return null
  if (button === 'back-button') return <BottomSheetScreenBackButton onPress={() => navigation.goBack()} />
  return isTextButton(button) ? <TextButton kind="text" omitPadding {...button} /> : button
}

/**
 * A React element keeps its handlers under `props`, so it has no `onPress` of its own and is
 * rendered as it is. The test for `null` must come before `in`, which throws on it.
 */
const isTextButton = (button: LeftButton): button is LeftTextButton =>
  typeof button === 'object' && button !== null && 'onPress' in button

const styles = StyleSheet.create({
  content: { marginHorizontal: spacings.xSmall, marginTop: spacings.xxSmall },
  title: { textAlign: 'center' },
  slot: { position: 'absolute', top: 0, bottom: 0, zIndex: 1, justifyContent: 'center' },
  start: { left: 0 },
  end: { right: 0 },
  cross: { marginEnd: -5 },
})
