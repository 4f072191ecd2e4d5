/*
 * Draws a black button from the app's own components, labelled by buttonType. It holds no state
 * and starts no payment itself: a press goes to onPress.
 */
import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import { colors, PlatformPressable, Text } from '@/design'

type Props = { buttonType: 'buy' | 'setup'; disabled?: boolean; style?: StyleProp<ViewStyle>; onPress: () => void }

export function ApplePayButton({ buttonType, disabled = false, style, onPress }: Props) {
  const { t } = useTranslation()
  // The caller's style comes last, so it can override both the base look and the dimming.
  return (
    <PlatformPressable
      disabled={disabled}
      style={[styles.button, disabled && styles.disabled, style]}
      onPress={onPress}
    >
      <Text typography="h5" color="white">
        {t(`checkout:apple-pay-button.${buttonType}`)}
      </Text>
    </PlatformPressable>
  )
}

/**
 * A minimum height, not a fixed one, lets the button grow with a larger label.
 */
const styles = StyleSheet.create({
  button: {
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 4,
    backgroundColor: colors.black,
  },
  disabled: { opacity: 0.3 },
})
