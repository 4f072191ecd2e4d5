import type { ReactNode } from 'react'
import { StyleSheet } from 'react-native'
import { maxFontSizeMultipliers, Text, type TextProps, testIDs, typographies, useGrids } from '@/design'

type Props = TextProps & { tintColor?: string }

export function NavigationHeaderTitle({ children, style, tintColor, ...props }: Props) {
  const maxFontSizeMultiplier = useMaxScale(children)
  if (!children) return null
  return (
    <Text
      accessibilityRole="header"
      typography="h5"
      numberOfLines={1}
      maxFontSizeMultiplier={maxFontSizeMultiplier}
      testID={testIDs.navigation.headerTitle.ID}
      {...props}
      style={[styles.title, tintColor ? { color: tintColor } : undefined, style]}
    >
      {children}
    </Text>
  )
}

/** A long title grows less with the text size, so that it can be read to its end. */
function useMaxScale(title: ReactNode) {
  const room = Math.min(MAX_WIDTH, useGrids().size - 2 * BUTTON_ROOM)
  const width = String(title).length * GLYPH_WIDTH
  return Math.min(maxFontSizeMultipliers.header, Math.max(1, room / width))
}

const MAX_WIDTH = 240
const BUTTON_ROOM = 56
/** Of an average letter. */
const GLYPH_WIDTH = 0.52 * typographies.h5.fontSize

const styles = StyleSheet.create({
  title: { maxWidth: MAX_WIDTH },
})
