import { type ReactNode, useCallback, useContext, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { Keyboard, StyleSheet, View } from 'react-native'
import { spacings } from '@/design'
import { ToastCard } from './ToastCard'
import { type Toast, ToastHostContext } from './toastContext'

type Props = { children: ReactNode }

/** How much of a host of this height the keyboard covers. A host begins at the top of the screen. */
function coveredByKeyboard(hostHeight: number) {
  const keyboard = Keyboard.isVisible() ? Keyboard.metrics() : undefined
  return keyboard ? Math.max(0, Math.min(hostHeight - keyboard.screenY, keyboard.height)) : 0
}

const replaces = ({ key, message }: Toast, older: Toast) =>
  key !== undefined && (older.key === key || older.message === message)

/** Shows the toasts of everything inside it, over its children. */
export function CustomToastProvider({ children }: Props) {
  const showOnOuterHost = useContext(ToastHostContext)
  const [toasts, setToasts] = useState<Toast[]>([])
  const open = useRef(new Set<Toast>()).current
  const hasGone = useRef(false)
  const hostHeight = useRef(0)
  const [covered, setCovered] = useState(0)

  useLayoutEffect(() => {
    hasGone.current = false
    return () => {
      hasGone.current = true
      for (const toast of open) toast.onClose()
      open.clear()
    }
  }, [open])

  useEffect(() => {
    const hiding = Keyboard.addListener('keyboardDidHide', () => setCovered(0))
    return () => hiding.remove()
  }, [])

  const show = useCallback(
    (toast: Toast) => {
      // A request can fail after its modal has closed; the message must still reach the user.
      if (hasGone.current) return showOnOuterHost(toast)
      setCovered(coveredByKeyboard(hostHeight.current))
      for (const older of open) {
        if (replaces(toast, older) && open.delete(older)) older.onClose()
      }
      setToasts([...open.add(toast)])
      return true
    },
    [open, showOnOuterHost],
  )

  const remove = useCallback(
    (toast: Toast) => {
      if (open.delete(toast)) toast.onClose()
      setToasts([...open])
    },
    [open],
  )

  return (
    <ToastHostContext value={show}>
      <View
        style={styles.host}
        onLayout={({ nativeEvent }) => {
          hostHeight.current = nativeEvent.layout.height
        }}
      >
        {children}
        {/* Not collapsable: Android makes no view, and so no live region, of one that only lays out. */}
        <View collapsable={false} aria-live="polite" style={[styles.toasts, { bottom: spacings.standard + covered }]}>
          {toasts.map((toast) => (
            <ToastCard key={toast.id} toast={toast} onGone={remove} />
          ))}
        </View>
      </View>
    </ToastHostContext>
  )
}

const styles = StyleSheet.create({
  host: { flex: 1 },
  toasts: {
    position: 'absolute',
    start: spacings.xSmall,
    end: spacings.xSmall,
    pointerEvents: 'box-none',
  },
})
