/**
 * Text styles are built by spreading one of two font faces into each size, so a change of family
 * or weight here reaches every style that uses it.
 */
export const semibold = { fontFamily: 'Averta-Semibold', fontWeight: '600' } as const
export const regular = { fontFamily: 'Averta-Regular', fontWeight: '400' } as const

/**
 * `p1` to `p4` share size, line height and letter spacing with `h4` to `h7` and differ only in the
 * face: `p2` and `h5` are both 16 on 22. `p5` has no semibold partner.
 */
export const typographies = {
  h0: { ...semibold, fontSize: 32, lineHeight: 40, letterSpacing: -1.24 },
  h1: { ...semibold, fontSize: 26, lineHeight: 32, letterSpacing: -1 },
  h2: { ...semibold, fontSize: 22, lineHeight: 28, letterSpacing: -0.64 },
  h3: { ...semibold, fontSize: 20, lineHeight: 26, letterSpacing: -0.64 },
  h4: { ...semibold, fontSize: 18, lineHeight: 24, letterSpacing: -0.24 },
  h5: { ...semibold, fontSize: 16, lineHeight: 22, letterSpacing: -0.24 },
  h6: { ...semibold, fontSize: 14, lineHeight: 20, letterSpacing: -0.16 },
  h7: { ...semibold, fontSize: 12, lineHeight: 16, letterSpacing: -0.08 },
  p1: { ...regular, fontSize: 18, lineHeight: 24, letterSpacing: -0.24 },
  p2: { ...regular, fontSize: 16, lineHeight: 22, letterSpacing: -0.24 },
  p3: { ...regular, fontSize: 14, lineHeight: 20, letterSpacing: -0.16 },
  p4: { ...regular, fontSize: 12, lineHeight: 16, letterSpacing: -0.08 },
  p5: { ...regular, fontSize: 10, lineHeight: 14, letterSpacing: -0.08 },
} as const

export type TypographyKey = keyof typeof typographies
