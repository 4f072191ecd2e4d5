/*
 * Lets the top block of a screen turn into its navigation header as the user scrolls. The block
 * measures itself, and that height becomes the distance over which everything moves. An effect
 * then puts an animated background and title into the navigation options, driven by the same
 * `scrollOffset` as the block's own fading.
 */
import { type ReactNode, useLayoutEffect, useState } from 'react'
import { Animated, Platform, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { HEADER_HEIGHT } from '@/core/navigation/createStackNavigator'
import { NavigationHeaderTitle } from '@/core/navigation/NavigationHeaderTitle'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useHeaderStyle } from '@/core/navigation/useHeaderStyle'

type Props = { stickyHeaderTitle: string; scrollOffset: Animated.Value; children: ReactNode }

/** Of the part that lies over the content: iOS already insets a scroll view by the status bar. */
export function useNavigationHeaderHeight() {
  const { top } = useSafeAreaInsets()
  // With a top inset of 24 this is `HEADER_HEIGHT + 24` on Android and plain `HEADER_HEIGHT` on
  // iOS.
  return HEADER_HEIGHT + (Platform.OS === 'ios' ? 0 : top)
}

/**
 * Maps the way from 0 to `height` onto the output. With a height of 200 and the range [0, 1], an
 * offset of 50 gives 0.25. Clamping holds an offset of 300 at 1 and an overscroll of -40 at 0.
 */
const over = (scrollOffset: Animated.Value, height: number, outputRange: [number, number]) =>
  scrollOffset.interpolate({ inputRange: [0, height], outputRange, extrapolate: 'clamp' })

/** The top block of a scroll view. While it scrolls away and fades, the header gets its background and a title. */
export function ParallaxHeader({ stickyHeaderTitle, scrollOffset, children }: Props) {
  const navigation = useAppNavigation()
  const headerStyle = useHeaderStyle()
  const marginTop = useNavigationHeaderHeight()
  const [height, setHeight] = useState(0)

  useLayoutEffect(() => {
    // Before the first layout there is no distance to map, so the header stays as it is.
    if (height === 0) return
    navigation.setOptions({
      headerTransparent: true,
      headerBackground: () => (
        <Animated.View
          style={[StyleSheet.absoluteFill, headerStyle, { opacity: over(scrollOffset, height, [0, 1]) }]}
        />
      ),
      // The title starts `height` below its place and rises as the page scrolls. The clip hides it
      // until it enters the header. At a height of 200 and an offset of 180 it is still 20 too
      // low.
      headerTitle: () => (
        <View aria-hidden style={styles.clip}>
          <Animated.View style={{ transform: [{ translateY: over(scrollOffset, height, [height, 0]) }] }}>
            <NavigationHeaderTitle>{stickyHeaderTitle}</NavigationHeaderTitle>
          </Animated.View>
        </View>
      ),
    })
    return () =>
      navigation.setOptions({
        headerTransparent: false,
        headerBackground: undefined,
        // This `children` is the title the navigator passes in, not the block's content.
        headerTitle: ({ children }) => <NavigationHeaderTitle>{children}</NavigationHeaderTitle>,
      })
  }, [navigation, headerStyle, height, scrollOffset, stickyHeaderTitle])

  // The margin comes together with the measured height, when the header turns transparent and
  // starts to cover the content. It isn't part of the reported height, so setting it starts no new
  // round of measuring.
  return (
    <Animated.View
      style={height > 0 && { marginTop, opacity: over(scrollOffset, height, [1, 0]) }}
      // A covered screen reports no height in the browser.
      onLayout={({ nativeEvent: { layout } }) => layout.height > 0 && setHeight(layout.height)}
    >
      {children}
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  clip: { height: HEADER_HEIGHT, justifyContent: 'center', overflow: 'hidden' },
})
