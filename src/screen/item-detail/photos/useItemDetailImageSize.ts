import { useWindowDimensions } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { spacings, useTextButtonHeight } from '@/design'

const TABLET_MIN_HEIGHT = 600
const TITLE_AND_PRICE_HEIGHT = 160

/** Square in portrait. In landscape it leaves room for a row of buttons, and in a large window for the price too. */
export function useItemDetailImageSize() {
  const { width, height } = useWindowDimensions()
  const buttonRow = useTextButtonHeight('regular') + spacings.xSmall + useSafeAreaInsets().bottom
  const room = buttonRow + (height < TABLET_MIN_HEIGHT ? 0 : TITLE_AND_PRICE_HEIGHT)
  return { width, height: width < height ? width : height - room }
}
