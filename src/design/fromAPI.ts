/*
 * Translates the design values of the API, which come as enum numbers, into the keys that the
 * app's own design components take. Four lookup tables hold the pairs, and three small functions
 * read them. A number without an entry comes out as undefined, so a caller has to be ready for a
 * missing key.
 */
import { api } from '@/schema/api'
import type { TextButtonSize } from './button/TextButton'
import type { TextButtonKind } from './button/textButtonKinds'
import type { ColorKey } from './tokens/colors'
import type { TypographyKey } from './tokens/typographies'

const { Color, Typography, Button } = api.DesignSystem

const colorKeys: Record<number, ColorKey> = {
  [Color.Color_PRIMARY]: 'primary',
  [Color.Color_SECONDARY]: 'secondary',
  [Color.Color_PRIMARY_DARK]: 'primaryDark',
  [Color.Color_PRIMARY_LIGHT]: 'primaryLight',
  [Color.Color_PRIMARY_HIGHLIGHT]: 'primaryHighlight',
  [Color.Color_SECONDARY_LIGHT]: 'secondaryLight',
  [Color.Color_NEGATIVE]: 'negative',
  [Color.Color_POSITIVE]: 'positive',
  [Color.Color_BLACK]: 'black',
  [Color.Color_DARK_GRAY]: 'darkGray',
  [Color.Color_MEDIUM_GRAY]: 'mediumGray',
  [Color.Color_LIGHT_GRAY]: 'lightGray',
  [Color.Color_ULTRA_LIGHT_GRAY]: 'ultraLightGray',
  [Color.Color_PAPER_WHITE]: 'paperWhite',
  [Color.Color_WHITE]: 'white',
}

const typographyKeys: Record<number, TypographyKey> = {
  [Typography.Typography_H0]: 'h0',
  [Typography.Typography_H1]: 'h1',
  [Typography.Typography_H2]: 'h2',
  [Typography.Typography_H3]: 'h3',
  [Typography.Typography_H4]: 'h4',
  [Typography.Typography_H5]: 'h5',
  [Typography.Typography_H6]: 'h6',
  [Typography.Typography_H7]: 'h7',
  [Typography.Typography_P1]: 'p1',
  [Typography.Typography_P2]: 'p2',
  [Typography.Typography_P3]: 'p3',
  [Typography.Typography_P4]: 'p4',
  [Typography.Typography_P5]: 'p5',
}

const buttonSizes: Record<number, TextButtonSize> = {
  [Button.Size.Size_REGULAR]: 'regular',
  [Button.Size.Size_SMALL]: 'small',
}

/**
 * Filled primary and filled secondary both become `filledPrimary`, so a kind can't be turned back
 * into the API's style.
 */
const buttonKinds: Record<number, TextButtonKind> = {
  [Button.Style.Style_FILLED_PRIMARY]: 'filledPrimary',
  [Button.Style.Style_FILLED_SECONDARY]: 'filledPrimary',
  [Button.Style.Style_FILLED_WHITE]: 'filledWhite',
  [Button.Style.Style_FILLED_GRAY]: 'filledGray',
  [Button.Style.Style_OUTLINED_PRIMARY]: 'outlinedPrimary',
  [Button.Style.Style_OUTLINED_WHITE]: 'outlinedWhite',
  [Button.Style.Style_TEXT]: 'text',
}

/**
 * Null and undefined are looked up as `Color_UNKNOWN`, which has no entry in the table, so they
 * give undefined just as an unlisted color does.
 */
export const fromAPIColor = (color: number | null | undefined) => colorKeys[color ?? Color.Color_UNKNOWN]

export const fromAPITypography = (typography: number | null | undefined) =>
  typographyKeys[typography ?? Typography.Typography_UNKNOWN]

/**
 * Size and style are looked up separately, so one can be undefined while the other is found. For
 * example, a small button with an unlisted style gives `small` and no kind.
 */
export const fromAPIButton = ({ size, style }: api.DesignSystem.Button) => ({
  size: buttonSizes[size],
  kind: buttonKinds[style],
})
