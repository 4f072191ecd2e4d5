/*
 * Derives insets and an image width from the window's grid, memoized so that the returned styles
 * keep their identity until a number in them changes.
 */
import { useMemo } from 'react'
import { useWindowDimensions } from 'react-native'
import { PHONE_WIDTH_NUM_COLS } from '../layout/grids'
import { useGrids } from '../layout/useGrids'

const UPRIGHT_PHONE_RATIO = 0.75

export function useHorizontalPadding() {
  const { margin } = useGrids()
  return useMemo(() => ({ paddingHorizontal: margin }), [margin])
}

export function useHorizontalMargin() {
  const { margin } = useGrids()
  return useMemo(() => ({ marginHorizontal: margin }), [margin])
}

/** The whole width on an upright phone, a phone's worth of columns in a wider window. */
export function useFullWidthImageStyle(aspectRatio: number) {
  const window = useWindowDimensions()
  const grids = useGrids()
  // A window of 390 by 844 gives 0.46 and takes the whole width; 768 by 1024 gives exactly 0.75
  // and already gets the column width.
  const isUprightPhone = window.width / window.height < UPRIGHT_PHONE_RATIO
  const width = isUprightPhone ? ('100%' as const) : grids.width(PHONE_WIDTH_NUM_COLS) + grids.margin + grids.gutter / 2
  return useMemo(() => [{ alignSelf: 'center', aspectRatio, width } as const], [aspectRatio, width])
}
