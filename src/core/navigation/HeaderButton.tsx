import { maxFontSizeMultipliers, TextButton, type TextButtonProps } from '@/design'

/** For a screen's `headerRight`. */
export const HeaderButton = (props: TextButtonProps) => (
  <TextButton omitPadding maxFontSizeMultiplier={maxFontSizeMultipliers.header} {...props} />
)
