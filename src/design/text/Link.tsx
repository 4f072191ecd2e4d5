/*
 * Draws a text as an underlined link with the link role; the caller's style comes after the
 * underline and can override it.
 */
import { StyleSheet } from 'react-native'
import { Text, type TextProps } from './Text'

export function Link({ style, ...props }: TextProps) {
  return <Text accessibilityRole="link" accessible {...props} style={[styles.link, style]} />
}

const styles = StyleSheet.create({
  link: { textDecorationLine: 'underline' },
})
