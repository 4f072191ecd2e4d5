/**
 * Colours are kept as literal strings, so that `ColorKey` and the parameter of `withOpacity`
 * follow from this one table.
 */
export const colors = {
  transparent: 'rgba(0, 0, 0, 0)',
  primary: '#5356EE',
  secondary: '#F47900',
  primaryDark: '#252B60',
  primaryLight: '#87A7FF',
  primaryHighlight: '#F2F3FE',
  secondaryLight: '#F69433',
  negative: '#D4001A',
  positive: '#24707F',
  black: '#000000',
  darkGray: '#222222',
  mediumGray: '#6B6B6B',
  lightGray: '#CDCED2',
  ultraLightGray: '#ECEDF1',
  paperWhite: '#F5F5F6',
  white: '#FFFFFF',
  paypal: '#009CDE',
} as const

export type ColorKey = keyof typeof colors

/** A value of `colors` at an opacity from 0 to 1. */
export function withOpacity(color: (typeof colors)[Exclude<ColorKey, 'transparent'>], opacity: number) {
  // Six hex digits make one number, a byte per channel: '#5356EE' at 0.5 gives `rgba(83, 86, 238,
  // 0.5)`. `transparent` is excluded because it isn't hex.
  const rgb = Number.parseInt(color.slice(1), 16)
  return `rgba(${rgb >> 16}, ${(rgb >> 8) & 0xff}, ${rgb & 0xff}, ${opacity})`
}
