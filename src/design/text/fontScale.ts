import { createContext, use } from 'react'
import { PixelRatio, type StyleProp, StyleSheet, type TextStyle } from 'react-native'

/** `header`: a screen's title and the buttons beside it share one line. */
export const maxFontSizeMultipliers = { header: 1.4, small: 1.5, minA11y: 1.7, standard: 2, system: undefined } as const

type FontScale = {
  fontScale: number
  /** The platform doesn't apply this scale, so texts enlarge themselves: in the browser and in the gallery. */
  isManual: boolean
  overrideFontScale?: (fontScale: number | undefined) => void
}

export const FontScaleContext = createContext<FontScale>({ fontScale: PixelRatio.getFontScale(), isManual: false })

export const usePixelRatioFontScale = () => use(FontScaleContext).fontScale

export const useIsAccessibilityFontScale = () => usePixelRatioFontScale() > maxFontSizeMultipliers.minA11y

type ScalingProps = { allowFontScaling?: boolean; maxFontSizeMultiplier?: number | null }

/** Props to spread last onto a platform text or input; nothing while the platform scales by itself. */
export function useManualFontScaling(style: StyleProp<TextStyle>, props: ScalingProps) {
  const { fontScale, isManual } = use(FontScaleContext)
  if (!isManual || props.allowFontScaling === false) return undefined
  const scale = Math.min(fontScale, props.maxFontSizeMultiplier || fontScale)
  const { fontSize, lineHeight } = StyleSheet.flatten(style) ?? {}
  return {
    allowFontScaling: false,
    style: [
      style,
      fontSize !== undefined && { fontSize: fontSize * scale },
      lineHeight !== undefined && { lineHeight: lineHeight * scale },
    ],
  }
}
