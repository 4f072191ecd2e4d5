/*
 * Carries the sheet's height limit and the presence of a footer down to the content wrappers, and
 * turns their padding flags into numbers. `BottomSheetScreen` provides the context; the wrappers
 * read it through `useContentSpaces`.
 */
import { createContext } from 'react'
import type { ViewStyle } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { spacings } from '@/design'
import { createRequiredContextHook } from '@/util/createRequiredContextHook'

export const BottomSheetScreenContext = createContext<
  { maxContentHeightStyle: ViewStyle; hasFooter: boolean } | undefined
>(undefined)

const useBottomSheetScreenContext = createRequiredContextHook(BottomSheetScreenContext, 'BottomSheetScreenContext')

export interface PaddingFlags {
  noPadding?: boolean
  noVerticalPadding?: boolean
  noTopPadding?: boolean
  noBottomPadding?: boolean
  noHorizontalPadding?: boolean
  ignoreSafeArea?: boolean
}

/** The flags remove the sheet's own space, never the safe area. */
function useBottomPadding(flags: PaddingFlags & { hasFooter: boolean }) {
  const { bottom } = useSafeAreaInsets()
  // With a footer the inset is zero here because the footer pads it itself; adding it again would
  // leave a gap.
  const inset = flags.ignoreSafeArea || flags.hasFooter ? 0 : bottom
  // With an inset of 34 and no footer, `noBottomPadding` still gives 34; above a footer it gives
  // 0.
  if (flags.noPadding || flags.noVerticalPadding || flags.noBottomPadding) return inset
  return inset + (flags.hasFooter ? spacings.xSmall : spacings.medium)
}

/** Turns a wrapper's padding flags into spaces, and hands back its other props. */
export function useContentSpaces<Props extends PaddingFlags>(props: Props) {
  // The flags are taken out so that `rest` can be spread on a native view or list.
  const { noPadding, noVerticalPadding, noTopPadding, noBottomPadding, noHorizontalPadding, ignoreSafeArea, ...rest } =
    props
  const sheet = useBottomSheetScreenContext()
  // `sheet` is spread for its `hasFooter`, which decides both the inset and the own space.
  const bottom = useBottomPadding({ ...sheet, noPadding, noVerticalPadding, noBottomPadding, ignoreSafeArea })
  const top = noPadding || noVerticalPadding || noTopPadding ? 0 : spacings.standard
  const sides = noPadding || noHorizontalPadding ? 0 : spacings.xSmall
  return { ...sheet, top, sides, bottom, rest }
}
