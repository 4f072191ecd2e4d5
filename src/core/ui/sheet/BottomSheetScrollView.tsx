/*
 * Gives scrolling content the sheet's spaces and height limit. The top space is a margin, so it
 * stays in place while the content moves.
 */
import { BottomSheetScrollView as SheetScrollView } from '@gorhom/bottom-sheet'
import type { ComponentProps } from 'react'
import { View, type ViewProps } from 'react-native'
import { type PaddingFlags, useContentSpaces } from './sheetContext'

type Props = Omit<ComponentProps<typeof SheetScrollView>, 'style'> & PaddingFlags & Pick<ViewProps, 'style'>

/** `style` goes to the view around the content, not to the scroll view. */
export function BottomSheetScrollView({ style, children, ...props }: Props) {
  // The bottom space goes inside the scrolled content, so that its end can be scrolled clear of
  // the safe area.
  const { top, sides, bottom, maxContentHeightStyle, rest } = useContentSpaces(props)

  return (
    <SheetScrollView
      alwaysBounceVertical={false}
      {...rest}
      style={[{ marginTop: top, paddingHorizontal: sides }, maxContentHeightStyle]}
    >
      <View style={[{ paddingBottom: bottom }, style]}>{children}</View>
    </SheetScrollView>
  )
}
