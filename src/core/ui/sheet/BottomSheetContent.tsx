/*
 * Lays out the plain content of a sheet, with the height limit on the outer view and the padding
 * and the caller's `style` on the inner one.
 */
import { View, type ViewProps } from 'react-native'
import { spacings } from '@/design'
import { type PaddingFlags, useContentSpaces } from './sheetContext'

export function BottomSheetContent({ style, ...props }: ViewProps & PaddingFlags) {
  const { top, sides, bottom, hasFooter, maxContentHeightStyle, rest } = useContentSpaces(props)
  // With the own padding switched off only the safe area is left, so `bottom - inset` is the
  // sheet's own share, and a caller's `style` cannot displace the inset.
  const { bottom: inset } = useContentSpaces({ ...props, noBottomPadding: true })
  const padding = {
    paddingTop: top,
    paddingHorizontal: sides,
    paddingBottom: hasFooter ? spacings.xSmall : bottom - inset,
  }

  return (
    <View style={[maxContentHeightStyle, { paddingBottom: inset }]}>
      <View {...rest} style={[padding, style]} />
    </View>
  )
}
