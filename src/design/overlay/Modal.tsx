/*
 * Shows content in a native modal window with its own enter and exit animations, which the
 * platform's are switched off for. `useModalLifecycle` supplies the phase, and `ModalWindow`
 * animates towards `isVisible` and reports through `onExited` once the content is gone. The native
 * window therefore has to outlive `isVisible` turning false. Every modal also passes its entry
 * down and has an outlet in which the app's dialog can appear above its content.
 */
import { type ReactNode, type Ref, use, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react'
import {
  Animated,
  Easing,
  Modal as PlatformModal,
  Pressable,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native'
import { GestureHandlerRootView } from 'react-native-gesture-handler'
import { useReducedMotion } from 'react-native-reanimated'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { hasNativeDriver } from '../motion'
import { colors } from '../tokens/colors'
import { AppDialogElementContext, type ModalEntry, ParentModalContext, useHoldsAppDialog } from './modalStack'
import { useModalLifecycle } from './useModalLifecycle'

/**
 * In milliseconds. The backdrop's exit takes as long as the content's unless it is given its own
 * time.
 */
const DEFAULT_TIMING = 300

export type ModalHandle = {
  /** Runs the step once the modal has really gone. The latest step wins. */
  runAfterInteractions: (step: () => void) => void
}

export type ModalProps = {
  ref?: Ref<ModalHandle>
  isVisible: boolean
  hasBackdrop?: boolean
  backdropColor?: string
  backdropOpacity?: number
  statusBarTranslucent?: boolean
  animationIn?: 'slideInUp' | 'fadeIn'
  animationOut?: 'slideOutDown' | 'fadeOut'
  animationInTiming?: number
  animationOutTiming?: number
  backdropTransitionOutTiming?: number
  style?: StyleProp<ViewStyle>
  testID?: string
  children?: ReactNode
  onBackdropPress?: () => void
  /** Android's back button, and Escape in the browser. */
  onBackButtonPress?: () => void
  onShow?: () => void
  onModalHide?: () => void
  onDismiss?: () => void
}

export function Modal({ ref, statusBarTranslucent = true, ...props }: ModalProps) {
  // `onModalHide` and `onDismiss` run together, in this order, when the lifecycle reports the end
  // and not when `isVisible` changes.
  const { entry, phase, runAfterHide, onExited, onDismissed } = useModalLifecycle(props.isVisible, () => {
    props.onModalHide?.()
    props.onDismiss?.()
  })
  useImperativeHandle(ref, () => ({ runAfterInteractions: runAfterHide }))

  if (phase === 'hidden') return null
  // The small wrappers keep native events away from the callbacks, which take no arguments.
  return (
    <PlatformModal
      visible={phase === 'presented'}
      transparent
      animationType="none"
      statusBarTranslucent={statusBarTranslucent}
      navigationBarTranslucent={statusBarTranslucent}
      onShow={() => props.onShow?.()}
      onRequestClose={() => props.onBackButtonPress?.()}
      onDismiss={onDismissed}
    >
      <ParentModalContext value={entry}>
        <ModalWindow {...props} onExited={onExited} />
        <AppDialogOutlet entry={entry} />
      </ParentModalContext>
    </PlatformModal>
  )
}

function ModalWindow({
  isVisible,
  hasBackdrop = false,
  backdropColor = colors.black,
  backdropOpacity = 0.5,
  animationIn = 'slideInUp',
  animationOut = 'slideOutDown',
  animationInTiming = DEFAULT_TIMING,
  animationOutTiming = DEFAULT_TIMING,
  backdropTransitionOutTiming = animationOutTiming,
  style,
  testID,
  children,
  onBackdropPress,
  onExited,
}: ModalProps & { onExited: () => void }) {
  const { height } = useWindowDimensions()
  const isMotionReduced = useReducedMotion()
  // A ref, since no drawing depends on it; the backdrop reads it at the moment of the press.
  const hasOpened = useRef(false)
  // Only the content's arrival ends the modal. A backdrop with a longer exit time does not hold
  // the window open.
  const content = usePresence(isVisible, isVisible ? animationInTiming : animationOutTiming, () => {
    hasOpened.current = isVisible
    if (!isVisible) onExited()
  })
  const backdrop = usePresence(isVisible, isVisible ? animationInTiming : backdropTransitionOutTiming)
  // Under reduced motion both directions fade instead of sliding.
  const slides = !isMotionReduced && (isVisible ? animationIn === 'slideInUp' : animationOut === 'slideOutDown')
  const between = (value: Animated.Value, gone: number, shown: number) =>
    value.interpolate({ inputRange: [0, 1], outputRange: [gone, shown] })
  // Halfway, a slide in a window 800 high is fully opaque and 400 down, while a fade is half
  // opaque and in place. Both end at opacity 1 and no offset, so a window that slid in can fade
  // out without a jump.
  const motion = {
    opacity: between(content, slides ? 1 : 0, 1),
    transform: [{ translateY: between(content, slides ? height : 0, 0) }],
  }

  // The layers above the backdrop use `box-none`, so a press beside the content falls through to
  // the backdrop.
  return (
    <GestureHandlerRootView style={styles.fill}>
      {hasBackdrop && (
        <Animated.View
          style={[
            StyleSheet.absoluteFill,
            { backgroundColor: backdropColor, opacity: between(backdrop, 0, backdropOpacity) },
          ]}
        >
          <Pressable
            aria-hidden
            tabIndex={-1}
            style={styles.backdrop}
            // Not before: the second tap of a double tap would close the window unseen.
            onPress={() => hasOpened.current && onBackdropPress?.()}
          />
        </Animated.View>
      )}
      <Animated.View testID={testID} style={[styles.layer, motion]}>
        <SafeAreaProvider style={styles.layer}>
          <View style={[styles.layer, styles.content, style]}>{children}</View>
        </SafeAreaProvider>
      </Animated.View>
    </GestureHandlerRootView>
  )
}

/** Moves between 0 (gone) and 1 (shown). */
function usePresence(isVisible: boolean, duration: number, onArrived?: () => void) {
  // One value lasts as long as the component, so closing during the opening continues from where
  // the content stands.
  const [presence] = useState(() => new Animated.Value(0))
  // Calls the callback of the latest render, without making it a dependency that would restart the
  // animation.
  const reportArrival = useEffectEvent(() => onArrived?.())
  useEffect(() => {
    const animation = Animated.timing(presence, {
      toValue: isVisible ? 1 : 0,
      duration,
      easing: Easing.inOut(Easing.ease),
      useNativeDriver: hasNativeDriver,
    })
    animation.start(({ finished }) => {
      // A stopped animation reports `finished` as false. Reopening a modal during its exit
      // therefore never triggers `onExited`.
      if (finished) reportArrival()
    })
    // Stops the old animation before the next one starts, and on unmount.
    return () => animation.stop()
  }, [presence, isVisible, duration])
  return presence
}

function AppDialogOutlet({ entry }: { entry: ModalEntry }) {
  const dialog = use(AppDialogElementContext)
  // Null unless this modal's entry is the one that holds the dialog, so that it isn't drawn in
  // several windows at once.
  return useHoldsAppDialog(entry) ? dialog : null
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  backdrop: { flex: 1, cursor: 'auto' },
  layer: { flex: 1, pointerEvents: 'box-none' },
  content: { justifyContent: 'center' },
})
