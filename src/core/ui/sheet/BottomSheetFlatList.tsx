/*
 * Gives the sheet library's list the sheet's spaces: the top one is a margin outside the scrolling
 * area, the bottom one scrolls with the items.
 */
import { BottomSheetFlatList as SheetList } from '@gorhom/bottom-sheet'
import type { ComponentProps } from 'react'
import { type PaddingFlags, useContentSpaces } from './sheetContext'

/**
 * The flag for the sides is left out because `sides` is not applied to a list.
 */
type Props<Item> = ComponentProps<typeof SheetList<Item>> & Omit<PaddingFlags, 'noHorizontalPadding'>

export function BottomSheetFlatList<Item>({ style, contentContainerStyle, ...props }: Props<Item>) {
  const { top, bottom, maxContentHeightStyle, rest } = useContentSpaces(props)

  return (
    <SheetList
      alwaysBounceVertical={false}
      {...rest}
      style={[{ marginTop: top }, maxContentHeightStyle, style]}
      contentContainerStyle={[{ paddingBottom: bottom }, contentContainerStyle]}
    />
  )
}
