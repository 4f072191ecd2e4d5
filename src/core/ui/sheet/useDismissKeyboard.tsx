/*
 * Dismisses the keyboard and lets the caller wait until the layout has settled. The function and
 * the observer component share one pending promise, so the observer must be mounted around the
 * content for layout changes to count.
 */
import { type ComponentProps, useState } from 'react'
import { Keyboard, StyleSheet, View } from 'react-native'
import { useAppStore } from '@/core/store/hooks'
import { type Deferred, deferred } from '@/util/deferred'

const SETTLE_TIME = 100
// The layout may not change at all when the keyboard goes.
const LONGEST_WAIT = 500

/** `dismissKeyboard` completes once the layout inside `KeyboardObserver` has come to rest. */
export function useDismissKeyboard() {
  const store = useAppStore()
  // Created once per mount, because a new `KeyboardObserver` would be a new component type and
  // remount its children. The store is read at each call, not at creation.
  const [tools] = useState(() => createTools(() => store.getState().system.isKeyboardShown))
  return tools
}

function createTools(isKeyboardShown: () => boolean) {
  let waiting: Deferred<void> | undefined
  let settleTimer: ReturnType<typeof setTimeout> | undefined

  function dismissKeyboard() {
    // Calls made during a wait share its promise.
    if (waiting) return waiting.promise
    if (!isKeyboardShown()) return Promise.resolve()
    Keyboard.dismiss()
    waiting = deferred()
    const limit = setTimeout(waiting.resolve, LONGEST_WAIT)
    // Clearing `waiting` lets a later call start afresh.
    void waiting.promise.then(() => {
      clearTimeout(limit)
      waiting = undefined
    })
    return waiting.promise
  }

  // Each layout restarts the timer: with layouts at 40 and 90 ms the wait ends at 190 ms, with
  // none at 500 ms.
  function noteLayout() {
    clearTimeout(settleTimer)
    if (waiting) settleTimer = setTimeout(waiting.resolve, SETTLE_TIME)
  }

  function KeyboardObserver({ style, ...props }: ComponentProps<typeof View>) {
    return <View {...props} style={[styles.observer, style]} onLayout={noteLayout} />
  }

  return { dismissKeyboard, KeyboardObserver }
}

const styles = StyleSheet.create({
  observer: { flex: 1 },
})
