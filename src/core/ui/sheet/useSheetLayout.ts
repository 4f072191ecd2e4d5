/*
 * Collects the measurements that decide a sheet's height and passes them to `sheetHeights`. The
 * screen attaches the returned layout handlers to its header, content and footer; each new
 * measurement renders again and gives new stops. The keyboard and the top inset reduce the free
 * height.
 */
import { useEffect, useMemo, useState } from 'react'
import { Keyboard, type LayoutChangeEvent, Platform, useWindowDimensions } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { type SheetSizing, sheetHeights } from './sheetHeights'

export function useSheetLayout(sizing: SheetSizing, hasFooter: boolean) {
  const { height: screen } = useWindowDimensions()
  const { top } = useSafeAreaInsets()
  const keyboard = useKeyboardHeight()
  const [header, onHeaderLayout] = useMeasuredHeight()
  const [content, onContentLayout] = useMeasuredHeight()
  const [footer, onFooterLayout] = useMeasuredHeight()

  // A footer that has gone leaves its last measured height in the state, so it counts only while
  // `hasFooter` is true.
  const chrome = header + (hasFooter ? footer : 0)
  const layout = sheetHeights(sizing, { screen, free: screen - top - keyboard, chrome, content })
  // Callers write their snap points in place; the panel needs the same list while the numbers stay.
  const key = layout.heights.join()
  // The stops survive the way through text: 160 and 680 become `160,680` and the same two numbers
  // again. Equal text keeps the earlier array.
  const heights = useMemo(() => key.split(',').map(Number), [key])

  return { ...layout, heights, onHeaderLayout, onContentLayout, onFooterLayout }
}

/**
 * Zero until the first layout, so the first calculation runs without real measurements.
 */
function useMeasuredHeight() {
  const [height, setHeight] = useState(0)
  return [height, (event: LayoutChangeEvent) => setHeight(event.nativeEvent.layout.height)] as const
}

function useKeyboardHeight() {
  const [height, setHeight] = useState(0)
  useEffect(() => {
    // iOS announces the keyboard before it moves, so the sheet can move along; Android reliably
    // reports it only afterwards.
    const when = Platform.OS === 'ios' ? 'Will' : 'Did'
    const shown = Keyboard.addListener(`keyboard${when}Show`, (event) => setHeight(event.endCoordinates.height))
    const hidden = Keyboard.addListener(`keyboard${when}Hide`, () => setHeight(0))
    return () => {
      shown.remove()
      hidden.remove()
    }
  }, [])
  return height
}
