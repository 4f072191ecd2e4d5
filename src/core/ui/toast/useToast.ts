/*
 * Gives components a `showToast` that builds a toast, hands it to the nearest host and, once the
 * host has taken it, records its text in the store. That entry stops a second toast with the same
 * words until `onClose` clears it.
 */
import { type ReactNode, useContext, useMemo } from 'react'
import { useAppStore } from '@/core/store/hooks'
import { randomUUID } from '@/platform/crypto'
import { type ToastAction, type ToastData, ToastHostContext, type ToastType } from './toastContext'
import { toastSlice } from './toastSlice'

type ToastOptions = { key?: string; data?: ToastData; onPress?: ToastAction }

const DURATION_MS = 3000
const DURATION_WITH_ACTION_MS = 5000

export function useToast() {
  const store = useAppStore()
  const showOnHost = useContext(ToastHostContext)

  return useMemo(() => {
    function showToast(message: ReactNode, type: ToastType = 'dark', options?: ToastOptions, marginBottom?: number) {
      if (message === undefined || message === null) return
      const text = typeof message === 'string' ? message : undefined
      const { key, data = {}, onPress } = options ?? {}
      // A toast with a `key` passes even when its text is on screen. `hasOwn` keeps a text such as
      // "constructor" from matching an inherited property.
      if (key === undefined && text !== undefined && Object.hasOwn(store.getState().toast.messages, text)) return

      const id = randomUUID()
      const duration = data.cta || onPress ? DURATION_WITH_ACTION_MS : DURATION_MS
      const onClose = () => store.dispatch(toastSlice.actions.cleanUpOnClose({ toastId: id, message: text }))
      const isShown = showOnHost({ id, key, message, type, data, duration, marginBottom, onPress, onClose })
      // A refused toast must leave no entry: it would block its text with no toast there to close.
      if (isShown && text !== undefined) store.dispatch(toastSlice.actions.addMessage({ id, message: text }))
    }
    return { showToast }
  }, [store, showOnHost])
}
