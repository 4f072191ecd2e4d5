import { useIsFocused } from '@react-navigation/native'
import { useEffect } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import Svg, { Rect } from 'react-native-svg'
import { colors, useHorizontalPadding } from '@/design'
import { useAddContentLoaderBreadcrumb } from '../useAddContentLoaderBreadcrumb'

const HEIGHT = 210

const bars = [0, 100].flatMap((top) => [
  { y: top + 20, width: '65%', height: 20 },
  { y: top + 48, width: '80%', height: 12 },
  { y: top + 68, width: '45%', height: 12 },
  { y: top + 88, width: '60%', height: 12 },
])

export function ListPlaceholder() {
  const isFocused = useIsFocused()
  const { width } = useWindowDimensions()
  const padding = useHorizontalPadding()
  const { addBreadcrumb } = useAddContentLoaderBreadcrumb()

  useEffect(() => {
    addBreadcrumb('content_loader_props', { isFocused, height: HEIGHT, width })
  }, [addBreadcrumb, isFocused, width])

  if (!isFocused || width < 0) return null
  return (
    <View aria-busy style={[styles.container, padding]}>
      <Svg width="100%" height={HEIGHT}>
        {bars.map((bar) => (
          <Rect key={bar.y} {...bar} rx={4} fill={colors.ultraLightGray} />
        ))}
      </Svg>
    </View>
  )
}

const styles = StyleSheet.create({
  container: { flex: 1, width: '100%', minHeight: HEIGHT },
})
