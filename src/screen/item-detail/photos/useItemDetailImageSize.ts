import { useWindowDimensions } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { spacings, useTextButtonHeight } from '@/design'

/** Square in portrait; in landscape it leaves room for one row of buttons. */
export function useItemDetailImageSize() {
  const { width, height } = useWindowDimensions()
  const buttonRow = useTextButtonHeight('regular') + spacings.xSmall + useSafeAreaInsets().bottom
  return { width, height: width < height ? width : height - buttonRow }
}
