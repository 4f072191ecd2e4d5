/*
 * Draws one toast and runs its life: it slides in on mount, waits out its duration, slides out and
 * then tells its owner through `onGone`. The timer, a press on the card and the body's `onHide`
 * all end in `leave`, which lets only the first of them through. Until then the card reports its
 * height to the store, where the room that toasts take is summed.
 */
import { useCallback, useEffect, useRef } from 'react'
import { type LayoutChangeEvent, Pressable, StyleSheet } from 'react-native'
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'
import { useAppStore } from '@/core/store/hooks'
import { colors, spacings, testIDs, useAnnouncement } from '@/design'
import { ToastBodyInternal } from './ToastBody'
import type { Toast, ToastAction } from './toastContext'
import { toastSlice } from './toastSlice'

const SLIDE_MS = 250
const SLIDE_DISTANCE = spacings.standard
const GAP = spacings.micro
const BACKGROUNDS = { dark: colors.darkGray, light: colors.white }

type Props = { toast: Toast; onGone: (toast: Toast) => void }

export function ToastCard({ toast, onGone }: Props) {
  const { id, message, data, duration, marginBottom } = toast
  const store = useAppStore()
  const presence = useSharedValue(0)
  const isLeaving = useRef(false)

  const leave = useCallback(
    (action?: ToastAction) => {
      // A press during the slide out, or a second one, would otherwise call `onGone` and the
      // action twice.
      if (isLeaving.current) return
      isLeaving.current = true
      presence.set(withTiming(0, { duration: SLIDE_MS, easing: Easing.in(Easing.quad) }))
      // Waits as long as the slide takes, so that the card isn't removed halfway. The action comes
      // after `onGone`.
      setTimeout(() => {
        onGone(toast)
        action?.(toast.id)
      }, SLIDE_MS)
    },
    [presence, toast, onGone],
  )

  // A new `toast` or `onGone` makes a new `leave`, which starts the countdown again from the full
  // `duration`.
  useEffect(() => {
    presence.set(withTiming(1, { duration: SLIDE_MS, easing: Easing.out(Easing.cubic) }))
    const timer = setTimeout(() => leave(), duration)
    return () => clearTimeout(timer)
  }, [presence, duration, leave])

  useAnnouncement(typeof message === 'string' ? message : undefined)

  const reportOffset = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    if (isLeaving.current) return
    // `onLayout` measures the card alone, so the gap that `place` puts above it is added here.
    store.dispatch(toastSlice.actions.setToastAvoidanceOffset({ toastId: id, offset: layout.height + GAP }))
  }

  // At a `presence` of 0 the card is transparent and `SLIDE_DISTANCE` below its place, at 0.5 it
  // is halfway in both.
  const motion = useAnimatedStyle(() => ({
    opacity: presence.get(),
    transform: [{ translateY: (1 - presence.get()) * SLIDE_DISTANCE }],
  }))

  return (
    <Animated.View style={[styles.place, { marginBottom }, motion]}>
      <Pressable
        accessible={false}
        testID={testIDs.components.toast.ID}
        style={[styles.card, { backgroundColor: BACKGROUNDS[toast.type] }]}
        onLayout={reportOffset}
        onPress={() => leave(toast.onPress)}
      >
        {typeof message === 'string' ? <ToastBodyInternal {...data} message={message} onHide={leave} /> : message}
      </Pressable>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  place: { marginTop: GAP },
  card: { borderRadius: 8, boxShadow: '0 2px 8px rgba(0, 0, 0, 0.12)' },
})
