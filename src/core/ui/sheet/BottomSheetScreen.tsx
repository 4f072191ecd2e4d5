/*
 * Draws a whole sheet route: backdrop, sliding panel, draggable header, content and footer.
 * Measured heights of header, content and footer go into `useSheetLayout`, which returns the stops
 * for the panel and the height limit that the content wrappers read from the context. The cross,
 * the backdrop, the escape key and a drag all end in the `close` of `useSheetClosing`, which
 * shares its animated position with the backdrop and the footer. The keyboard is dismissed before
 * the panel slides out, so the outer view must be the observer that reports layout changes.
 */
import GorhomSheet from '@gorhom/bottom-sheet'
import { type ComponentRef, createContext, type ReactNode, use, useEffect, useMemo, useRef } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Easing } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { colors, LoadingStateOverlay, spacings } from '@/design'
import { keyboardFocus } from '@/platform/keyboardFocus'
import { useEscapeKey } from '../useEscapeKey'
import { BottomSheetScreenHeader, type BottomSheetScreenHeaderProps } from './BottomSheetScreenHeader'
import { SheetBackdrop } from './SheetBackdrop'
import { SheetFooter } from './SheetFooter'
import { BottomSheetScreenContext } from './sheetContext'
import type { SheetSizing } from './sheetHeights'
import { useDismissKeyboard } from './useDismissKeyboard'
import { useSheetClosing } from './useSheetClosing'
import { useSheetLayout } from './useSheetLayout'

interface Props extends SheetSizing, Pick<BottomSheetScreenHeaderProps, 'title' | 'leftButton'> {
  children: ReactNode
  footer?: ReactNode
  headerStyle?: StyleProp<ViewStyle>
  enableContentPanningGesture?: boolean
  /** Covers the content and keeps the user from closing the sheet. */
  isLoading?: boolean
  testID?: string
  onDismiss?: () => void
}

const MOTION = { duration: 300, easing: Easing.bezier(0.3, 0, 0.2, 1) }

/** The screen of a sheet route. Close it with the ordinary `goBack` or `navigate`: it slides out first. */
export function BottomSheetScreen({
  children,
  footer,
  title,
  leftButton,
  headerStyle,
  enableContentPanningGesture = true,
  isLoading = false,
  testID,
  onDismiss,
  ...sizing
}: Props) {
  // An empty footer such as `null` or `false` counts as none, so it gets no padding, no divider
  // and no share in the chrome.
  const hasFooter = Boolean(footer)
  const { top } = useSafeAreaInsets()
  // `KeyboardObserver` is the root element below, so it must stay the same component between
  // renders; a new one would remount the whole sheet.
  const { dismissKeyboard, KeyboardObserver } = useDismissKeyboard()
  const { close, hasOpened, isClosing, panelProps } = useSheetClosing(dismissKeyboard, onDismiss)
  // `sizing` is what remains of the props, and `measure` holds the three layout handlers that feed
  // the next calculation.
  const { heights, fitsContent, maxContentHeight, ...measure } = useSheetLayout(sizing, hasFooter)
  // While loading, the key, the cross and the backdrop stop at `isLoading ||` and do not reach
  // `close`.
  useEscapeKey(() => isLoading || close('ESCAPE'))
  const frame = useRef<ComponentRef<typeof View>>(null)
  // Runs after mounting, when the ref is already set; what `hold` returns serves as the cleanup.
  useEffect(() => keyboardFocus.hold(frame.current), [])
  // Memoized so that the wrappers inside do not render again each time the screen does, only when
  // the footer comes or goes or the limit changes.
  const context = useMemo(
    () => ({ hasFooter, maxContentHeightStyle: { maxHeight: maxContentHeight } }),
    [hasFooter, maxContentHeight],
  )

  // One view around both the handle bar and the header, so that a single measurement covers all
  // that stands above the content.
  const header = (
    <View onLayout={measure.onHeaderLayout}>
      <View style={styles.handle} />
      <BottomSheetScreenHeader
        title={title}
        leftButton={leftButton}
        style={headerStyle}
        dismissable
        onClosePress={() => isLoading || close('CLOSE_BUTTON')}
      />
    </View>
  )

  // The stops are calculated here, hence no dynamic sizing by the panel. An expanded sheet opens
  // at the last index: stops of 360 and 680 give index 1. While closing, an empty view over
  // everything takes the touches; it is not collapsable because Android would otherwise drop a
  // view that draws nothing.
  return (
    <KeyboardObserver ref={frame} role="dialog" aria-modal aria-label={title} testID={testID}>
      <SheetBackdrop
        isPressable={hasOpened}
        animatedIndex={panelProps.animatedIndex}
        onPress={() => isLoading || close('BACKDROP')}
      />
      <HandleContext value={header}>
        <GorhomSheet
          {...panelProps}
          index={sizing.expanded ? heights.length - 1 : 0}
          snapPoints={heights}
          topInset={top}
          animationConfigs={MOTION}
          enableDynamicSizing={false}
          enablePanDownToClose={!isLoading}
          enableContentPanningGesture={enableContentPanningGesture}
          keyboardBlurBehavior="restore"
          handleComponent={Handle}
          backgroundComponent={Background}
          accessible={false}
          accessibilityRole={null}
          accessibilityLabel={null}
        >
          <BottomSheetScreenContext value={context}>
            <View style={styles.fill}>
              <View
                style={fitsContent ? [styles.ownHeight, context.maxContentHeightStyle] : styles.fill}
                onLayout={fitsContent ? measure.onContentLayout : undefined}
              >
                {children}
              </View>
              {hasFooter && (
                <SheetFooter
                  heights={heights}
                  animatedIndex={panelProps.animatedIndex}
                  hasDivider={!fitsContent}
                  onLayout={measure.onFooterLayout}
                >
                  {footer}
                </SheetFooter>
              )}
              {isLoading && <LoadingStateOverlay />}
            </View>
          </BottomSheetScreenContext>
        </GorhomSheet>
      </HandleContext>
      {isClosing && <View style={StyleSheet.absoluteFill} collapsable={false} />}
    </KeyboardObserver>
  )
}

// The header is part of the handle, so that it drags the sheet. The panel takes a component, not a node.
const HandleContext = createContext<ReactNode>(null)
/**
 * Defined once outside the screen, so the panel sees the same component on each render. A new
 * title arrives through the context and updates the header without remounting it.
 */
const Handle = () => use(HandleContext)
const Background = () => <View style={[StyleSheet.absoluteFill, styles.background]} />

const styles = StyleSheet.create({
  fill: { flex: 1 },
  // Out of the flow, so that the content is measured whatever height the panel has at the moment.
  ownHeight: { position: 'absolute', top: 0, left: 0, right: 0 },
  background: { backgroundColor: colors.white, borderTopLeftRadius: 8, borderTopRightRadius: 8, pointerEvents: 'none' },
  handle: {
    alignSelf: 'center',
    width: spacings.large,
    height: spacings.micro,
    marginTop: spacings.xSmall,
    borderRadius: 8,
    backgroundColor: colors.lightGray,
  },
})
