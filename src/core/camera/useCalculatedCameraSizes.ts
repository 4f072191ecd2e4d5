/*
 * Derives the height and ratio of the camera preview from the window, less the top bar, the bottom
 * buttons and the safe area.
 */
import { useWindowDimensions } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useTopBarHeight } from '@/design'
import { BOTTOM_BUTTONS_HEIGHT } from './cameraSettings'

const TALL_WINDOW_RATIO = 1.33

/** The box of the preview between the two bars. */
export function useCalculatedCameraSizes() {
  const window = useWindowDimensions()
  const { bottom } = useSafeAreaInsets()
  const available = window.height - (useTopBarHeight() + BOTTOM_BUTTONS_HEIGHT + bottom)

  // With a window of 400 by 900 and 220 taken by the bars, 680 / 400 = 1.7, so the preview is 533
  // high at 4:3.
  if (available / window.width > TALL_WINDOW_RATIO) {
    const height = Math.round((window.width * 4) / 3)
    return { height, aspectRatio: window.width / height, cameraRatio: '4:3', bottom } as const
  }
  // A portrait window gets a square as high as the window is wide, any other the height that is
  // left.
  const height = window.height > window.width ? window.width : available
  return { height, aspectRatio: 1, cameraRatio: '1:1', bottom } as const
}
