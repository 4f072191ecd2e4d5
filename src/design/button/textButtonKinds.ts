/*
 * Turns a few color choices into the looks a text button takes in its three control states, plus
 * an Android ripple color. Three builders fill that shape through one shared helper, and the
 * exported table calls them at module load, so a look is found by kind and then by state. Text
 * colors stay keys, while container colors are resolved to strings.
 */
import { type ColorKey, colors, withOpacity } from '../tokens/colors'
import type { ControlState } from './controlState'

type Look = { textColor: ColorKey; container: { backgroundColor: string; borderColor: string } }
type Kind = Record<ControlState, Look> & { android_rippleColor: string }

/**
 * Leaving out the border color paints the border like the background, so the filled and plain text
 * kinds show no outline.
 */
const createStyle = (textColor: ColorKey, backgroundColor: string, borderColor = backgroundColor): Look => ({
  textColor,
  container: { backgroundColor, borderColor },
})

const createFilledStyle = (
  textColor: ColorKey,
  defaultBackgroundColor: string,
  highlightedBackgroundColor: string,
): Kind => ({
  normal: createStyle(textColor, defaultBackgroundColor),
  highlighted: createStyle(textColor, highlightedBackgroundColor),
  disabled: createStyle('white', colors.lightGray),
  android_rippleColor: highlightedBackgroundColor,
})

/**
 * The border color has to be passed here, because it would otherwise fall back to the background,
 * which is transparent in two of the states.
 */
const createOutlinedStyle = (tintColor: ColorKey, highlightedBackgroundColor: string): Kind => ({
  normal: createStyle(tintColor, colors.transparent, colors[tintColor]),
  highlighted: createStyle(tintColor, highlightedBackgroundColor, colors[tintColor]),
  disabled: createStyle('lightGray', colors.transparent, colors.lightGray),
  android_rippleColor: highlightedBackgroundColor,
})

const createTextStyle = (defaultTextColor: ColorKey, highlightedTextColor: Exclude<ColorKey, 'transparent'>): Kind => ({
  normal: createStyle(defaultTextColor, colors.transparent),
  highlighted: createStyle(highlightedTextColor, colors.transparent),
  disabled: createStyle('lightGray', colors.transparent),
  // An opaque ripple would swallow the label, which has the same color.
  android_rippleColor: withOpacity(colors[highlightedTextColor], 0.16),
})

export const textButtonKinds = {
  filledPrimary: createFilledStyle('white', colors.primary, colors.primaryDark),
  filledWhite: createFilledStyle('darkGray', colors.white, colors.ultraLightGray),
  filledGray: createFilledStyle('darkGray', colors.ultraLightGray, colors.lightGray),
  outlinedPrimary: createOutlinedStyle('primary', colors.primaryHighlight),
  outlinedWhite: createOutlinedStyle('white', withOpacity(colors.white, 0.16)),
  text: createTextStyle('primary', 'primaryDark'),
  textSubtle: createTextStyle('mediumGray', 'darkGray'),
  textPrimaryLight: createTextStyle('primaryLight', 'white'),
}

export type TextButtonKind = keyof typeof textButtonKinds
