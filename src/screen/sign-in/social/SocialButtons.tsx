import type { ComponentType } from 'react'
import { useTranslation } from 'react-i18next'
import { Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { AppleLogo, FacebookLogo, GoogleLogo } from '@/core/account/providerLogos'
import { colors, maxFontSizeMultipliers, Pressable, spacings, Text, withOpacity } from '@/design'

type ButtonProps = { title: string; onPress: () => void }
type Props = ButtonProps & { Logo: ComponentType; kind: keyof typeof kinds; style?: StyleProp<ViewStyle> }

const HEIGHT = 48

// The providers' own colors.
const kinds = {
  apple: { text: 'white', normal: colors.black, highlighted: colors.darkGray, ripple: withOpacity(colors.white, 0.24) },
  facebook: { text: 'white', normal: '#1877F2', highlighted: '#1569D5', ripple: withOpacity(colors.white, 0.24) },
  google: { text: 'darkGray', normal: colors.white, highlighted: '#E0E0E0', ripple: withOpacity(colors.black, 0.12) },
} as const

export const FacebookSignInButton = (props: ButtonProps) => (
  <SocialButtonBase Logo={FacebookLogo} kind="facebook" {...props} />
)

export const GoogleSignInButton = (props: ButtonProps) => (
  <SocialButtonBase Logo={GoogleLogo} kind="google" style={styles.framed} {...props} />
)

/** Drawn like Apple's own button, which comes with the real service. */
export function AppleAuthenticationButton({ onPress }: Pick<ButtonProps, 'onPress'>) {
  const { t } = useTranslation()
  return <SocialButtonBase Logo={AppleLogo} kind="apple" title={t('sign-in:continue-with-apple')} onPress={onPress} />
}

function SocialButtonBase({ Logo, kind, title, style, onPress }: Props) {
  const look = kinds[kind]
  return (
    <View style={[styles.frame, style]}>
      <Pressable
        accessibilityRole="button"
        android_ripple={{ color: look.ripple }}
        style={({ pressed }) => [
          styles.content,
          { backgroundColor: pressed && Platform.OS !== 'android' ? look.highlighted : look.normal },
        ]}
        onPress={() => onPress()}
      >
        <Logo />
        <Text
          typography="h5"
          color={look.text}
          maxFontSizeMultiplier={maxFontSizeMultipliers.small}
          style={styles.title}
        >
          {title}
        </Text>
      </Pressable>
    </View>
  )
}

const styles = StyleSheet.create({
  frame: { minHeight: HEIGHT, borderRadius: 4, overflow: 'hidden' },
  framed: { backgroundColor: colors.white, borderWidth: 1, borderColor: colors.lightGray },
  content: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacings.tiny,
    padding: spacings.tiny,
  },
  title: { flexShrink: 1, textAlign: 'center' },
})
