/*
 * Makes the panel's animation and the removal of its route one sequence. `close` asks the route's
 * guard, which is given `slideOut` to run and `dispatch` to navigate with. `slideOut` dismisses
 * the keyboard, closes the panel and waits for `closed`, which `onClose` resolves.
 */
import type GorhomSheet from '@gorhom/bottom-sheet'
import { useNavigation, useRoute } from '@react-navigation/native'
import { useCallback, useLayoutEffect, useRef, useState } from 'react'
import { useSharedValue } from 'react-native-reanimated'
import { holdPresses } from '@/core/navigation/pressGuard'
import { type BottomSheetCloseReason, sheetNavigationGuard } from '@/core/navigation/sheetGuard'
import { deferred } from '@/util/deferred'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'

const CLOSED = -1

/** Ties the sliding panel to its route: every way of closing passes the route's guard. */
export function useSheetClosing(dismissKeyboard: () => Promise<void>, onDismiss?: () => void) {
  const { key: routeKey } = useRoute()
  // Read through a ref, so that a new `onDismiss` or navigation object does not release the guard
  // and arm another.
  const latest = useAutoUpdatedRef({ navigation: useNavigation(), onDismiss })
  const ref = useRef<GorhomSheet>(null)
  const guard = useRef<ReturnType<typeof sheetNavigationGuard>>(undefined)
  const animatedIndex = useSharedValue(CLOSED)
  const [closed] = useState(() => deferred())
  const [hasOpened, setHasOpened] = useState(false)
  const [isClosing, setIsClosing] = useState(false)

  useLayoutEffect(() => {
    async function slideOut() {
      holdPresses()
      // The wait comes before the position is read, since the panel may have gone out of sight
      // meanwhile.
      await dismissKeyboard()
      // A panel that is out of sight has nothing to animate and would never report.
      if (animatedIndex.get() <= CLOSED) return
      ref.current?.forceClose()
      await closed.promise
    }
    const armed = sheetNavigationGuard({
      routeKey,
      slideOut,
      dispatch: (action) => latest.current.navigation.dispatch(action),
      onClosingChange: setIsClosing,
      onDismiss: () => latest.current.onDismiss?.(),
    })
    guard.current = armed
    // Resolving `closed` here frees a `slideOut` still waiting for a panel that is unmounted and
    // will not report.
    return () => {
      armed.release()
      closed.resolve()
    }
  }, [routeKey, dismissKeyboard, animatedIndex, closed, latest])

  const close = useCallback((reason: BottomSheetCloseReason) => void guard.current?.close(reason), [])
  // The panel's first reported change of stop marks the end of opening and makes the backdrop
  // pressable.
  const onChange = useCallback(() => setHasOpened(true), [])
  // Reports a drag as soon as the panel heads for the closed position, before it gets there.
  const onAnimate = useCallback((_from: number, to: number) => to === CLOSED && close('DRAG'), [close])
  // Releases the `slideOut` that waits for the panel to arrive.
  const onClose = useCallback(() => {
    close('DRAG')
    closed.resolve()
  }, [close, closed])

  return { close, hasOpened, isClosing, panelProps: { ref, animatedIndex, onChange, onAnimate, onClose } }
}
