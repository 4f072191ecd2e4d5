/*
 * Renders a title as a one-line header with the shared horizontal padding; props from the caller
 * come after the defaults and can replace them, whereas style is merged behind the built-in
 * styles.
 */
import { StyleSheet } from 'react-native'
import { maxFontSizeMultipliers } from '../text/fontScale'
import { Text, type TextProps } from '../text/Text'
import { spacings } from '../tokens/spacings'
import { useHorizontalPadding } from './contentStyles'

export function Headlines({ title, style, ...props }: TextProps & { title: string }) {
  return (
    <Text
      typography="h1"
      accessibilityRole="header"
      numberOfLines={1}
      maxFontSizeMultiplier={maxFontSizeMultipliers.standard}
      style={[styles.headline, useHorizontalPadding(), style]}
      {...props}
    >
      {title}
    </Text>
  )
}

const styles = StyleSheet.create({
  headline: { paddingTop: spacings.standard, paddingBottom: spacings.tiny },
})
