import { createContext, type ReactNode } from 'react'
import type { IconKind } from '@/design'

export type ToastType = 'dark' | 'light'
export type ToastAction = (toastId: string) => void

export type ToastData = {
  title?: string
  close?: boolean
  cta?: { label: string; onPress: ToastAction }
  icon?: { kind: IconKind; color: string }
}

export type Toast = {
  id: string
  /** What the toast is about. A newer one about the same, or with the same text, takes its place. */
  key?: string
  message: ReactNode
  type: ToastType
  data: ToastData
  duration: number
  marginBottom?: number
  onPress?: ToastAction
  onClose: () => void
}

/** Hands a toast to the nearest host. Answers false when that host has gone. */
export const ToastHostContext = createContext<(toast: Toast) => boolean>(() => false)
