/*
 * Draws a text from two tokens, a typography and a color, which become one cached style. The
 * caller's style goes on top, and where the app scales fonts itself, the enlarged style takes the
 * place of both.
 */
import type { ComponentProps, ComponentType, ReactNode } from 'react'
import { Text as PlatformText, StyleSheet, type TextStyle } from 'react-native'
import { type ColorKey, colors } from '../tokens/colors'
import { type TypographyKey, typographies } from '../tokens/typographies'
import { useManualFontScaling } from './fontScale'

export type TextProps = ComponentProps<typeof PlatformText> & {
  typography?: TypographyKey | 'none'
  /** "none" takes the color of the surrounding text. */
  color?: ColorKey | 'none'
}

export function Text({ typography = 'none', color = 'darkGray', style, ...props }: TextProps) {
  const tokens = tokenStyle(typography, color)
  const fullStyle = style ? [tokens, style] : tokens
  // The result must be spread last: it may hold a style that already contains fullStyle with
  // larger sizes, and it turns the platform's own scaling off.
  const scaling = useManualFontScaling(fullStyle, props)
  return <PlatformText accessibilityRole="text" {...props} style={fullStyle} {...scaling} />
}

export type TextLike = ReactNode | ((props: TextProps) => ReactNode)

/**
 * A node gives a new component type at each call, so calling this on every render would remount
 * the text.
 */
export function toTextLike(value: TextLike): ComponentType<TextProps> {
  return typeof value === 'function' ? value : (props) => <Text {...props}>{value}</Text>
}

const tokenStyles = new Map<string, TextStyle>()

export function tokenStyle(typography: TypographyKey | 'none', color: ColorKey | 'none') {
  // The same pair gives back the same style object, so repeated texts create no new ones.
  const key = `${typography} ${color}`
  const known = tokenStyles.get(key)
  if (known) return known
  const { text } = StyleSheet.create({
    text: {
      ...(typography !== 'none' && typographies[typography]),
      ...(color !== 'none' && { color: colors[color] }),
    },
  })
  tokenStyles.set(key, text)
  return text
}
