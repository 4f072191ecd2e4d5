import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated'
import { spacings, useFloatingActionButtonHeight } from '@/design'
import { useFloatingAnimation } from './useFloatingAnimation'
import { EVERY_SCROLL_EVENT, type ScrollEvent, useHandleScroll } from './useHandleScroll'

type Props = { bounceValue: SharedValue<number>; children: ReactNode }

/** Centres floating buttons at the bottom of its parent and moves them by `bounceValue`. Mount it after the list. */
export function FloatingArea({ bounceValue, children }: Props) {
  const motion = useAnimatedStyle(() => ({ transform: [{ translateY: bounceValue.get() }] }))
  return (
    <View style={styles.area}>
      <Animated.View style={[styles.buttons, motion]}>{children}</Animated.View>
    </View>
  )
}

/** The usual wiring: spread `scrollProps` onto the list and hand `bounceValue` to a `FloatingArea`. */
export function useFloatingButtonScroll() {
  const withPaddingBottomOffset = useFloatingActionButtonHeight() + spacings.standard
  const { bounceValue, handleOnScroll, handleOnScrollStart, handleOnScrollEnd } = useHandleScroll({
    useFloatingAnimation,
    bottom: { withPaddingBottomOffset },
  })
  const scrollProps = {
    onScroll: handleOnScroll,
    onScrollBeginDrag: handleOnScrollStart,
    // An iPhone reports no end of a momentum that there wasn't.
    onScrollEndDrag: (event: ScrollEvent) => !event.nativeEvent.velocity?.y && handleOnScrollEnd(event),
    onMomentumScrollEnd: handleOnScrollEnd,
    scrollEventThrottle: EVERY_SCROLL_EVENT,
  }
  return { bounceValue, scrollProps }
}

const styles = StyleSheet.create({
  area: { position: 'absolute', inset: 0, justifyContent: 'flex-end', overflow: 'hidden', pointerEvents: 'box-none' },
  buttons: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: spacings.tiny,
    padding: spacings.xSmall,
    pointerEvents: 'box-none',
  },
})
