import { type ReactNode, useCallback, useContext, useLayoutEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacings } from '@/design'
import { ToastCard } from './ToastCard'
import { type Toast, ToastHostContext } from './toastContext'

type Props = { children: ReactNode }

/** Shows the toasts of everything inside it, over its children. */
export function CustomToastProvider({ children }: Props) {
  const showOnOuterHost = useContext(ToastHostContext)
  const [toasts, setToasts] = useState<Toast[]>([])
  const open = useRef(new Set<Toast>()).current
  const hasGone = useRef(false)

  useLayoutEffect(() => {
    hasGone.current = false
    return () => {
      hasGone.current = true
      for (const toast of open) toast.onClose()
      open.clear()
    }
  }, [open])

  const show = useCallback(
    (toast: Toast) => {
      // A request can fail after its modal has closed; the message must still reach the user.
      if (hasGone.current) return showOnOuterHost(toast)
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
      <View style={styles.host}>
        {children}
        <View style={styles.toasts} aria-live="polite">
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
    bottom: spacings.standard,
    pointerEvents: 'box-none',
  },
})
