import { type ReactNode, useCallback } from 'react'
import { ToastBody } from '@/core/ui/toast/ToastBody'
import { useToast } from '@/core/ui/toast/useToast'
import { t } from '@/locales/i18n'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'
import type { ErrorHandler, ErrorResult } from './errorResult'
import { logOnError } from './logOnError'

type Options = { title?: string; message?: string } | ((given: { errorResult: ErrorResult }) => ReactNode)

const GENERIC_TOAST_PAUSE_MS = 10_000

// For the whole app: without a connection every screen fails at once.
let genericToastShownAt = 0

function show({ showToast }: ReturnType<typeof useToast>, options: Options, errorResult: ErrorResult) {
  if (typeof options === 'function') return showToast(options({ errorResult }))
  const message = options.message ?? (errorResult.friendlyErrorMessage || t('common:unknown-error'))
  showToast(<ToastBody title={options.title} message={message} />, 'dark', { key: message })
}

/** `dispatch(operation(), showToastOnError())` */
export function useShowToastOnError() {
  const toast = useAutoUpdatedRef(useToast())
  return useCallback(
    (options: Options = {}): ErrorHandler =>
      (errorResult) =>
        show(toast.current, options, errorResult),
    [toast],
  )
}

export function useShowToastAndLogOnError() {
  const showToastOnError = useShowToastOnError()
  return useCallback(
    (options?: Options): ErrorHandler =>
      (errorResult) => {
        showToastOnError(options)(errorResult)
        logOnError(errorResult)
      },
    [showToastOnError],
  )
}

export function useShowGenericToastOnError() {
  const toast = useAutoUpdatedRef(useToast())
  return useCallback(
    (): ErrorHandler => () => {
      const now = Date.now()
      if (now - genericToastShownAt < GENERIC_TOAST_PAUSE_MS) return
      toast.current.showToast(t('common:generic-error-toast'))
      genericToastShownAt = now
    },
    [toast],
  )
}
