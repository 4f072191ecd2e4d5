import { useWindowDimensions } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { HEADER_HEIGHT } from '@/core/navigation/createStackNavigator'

/** In a wide window a square photo would push title and price out of sight. */
const MAX_SHARE_OF_HEIGHT = 0.6

export const useTopBarHeight = () => useSafeAreaInsets().top + HEADER_HEIGHT

export function usePhotoSize() {
  const { width, height } = useWindowDimensions()
  return { width, height: Math.min(width, Math.round(height * MAX_SHARE_OF_HEIGHT)) }
}
