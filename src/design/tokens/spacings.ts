/**
 * Distances by name, in ascending order; `SpacingKey` follows from the keys.
 */
export const spacings = {
  nano: 2,
  micro: 4,
  tiny: 8,
  xxSmall: 12,
  xSmall: 16,
  small: 20,
  standard: 24,
  medium: 32,
  large: 48,
  xLarge: 64,
} as const

export type SpacingKey = keyof typeof spacings
