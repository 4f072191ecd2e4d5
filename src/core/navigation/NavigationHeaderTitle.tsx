import { StyleSheet } from 'react-native'
import { maxFontSizeMultipliers, Text, type TextProps, testIDs } from '@/design'

type Props = TextProps & { tintColor?: string }

export function NavigationHeaderTitle({ children, style, tintColor, ...props }: Props) {
  if (!children) return null
  return (
    <Text
      accessibilityRole="header"
      typography="h5"
      numberOfLines={1}
      maxFontSizeMultiplier={maxFontSizeMultipliers.standard}
      testID={testIDs.navigation.headerTitle.ID}
      {...props}
      style={[styles.title, tintColor ? { color: tintColor } : undefined, style]}
    >
      {children}
    </Text>
  )
}

const styles = StyleSheet.create({
  title: { maxWidth: 240 },
})
