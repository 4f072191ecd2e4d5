import { useEffect, useEffectEvent } from 'react'
import { useTranslation } from 'react-i18next'
import { ErrorScreenOverlay, type ErrorScreenOverlayProps } from '@/design'
import { useToast } from './toast/useToast'

type Options = ErrorScreenOverlayProps & {
  /** Of the last failed load. Clear it before each new one. */
  errorMessage?: string
  isLoading: boolean
  isEmpty: boolean
  refreshText?: string
  onRefresh: () => void
}

/** A failed load is a toast over the content or, when there is none, an error view to draw after it. */
export function useScreenErrorHandling({
  errorMessage,
  isLoading,
  isEmpty,
  refreshText,
  onRefresh,
  ...overlayProps
}: Options) {
  const { t } = useTranslation()
  const { showToast } = useToast()
  const hasFailed = errorMessage !== undefined && !isLoading

  const toastMessage = hasFailed && !isEmpty ? errorMessage : undefined
  const tell = useEffectEvent((message: string) => showToast(message))
  useEffect(() => {
    if (toastMessage !== undefined) tell(toastMessage)
  }, [toastMessage])

  const retry = { title: refreshText ?? t('common:retry'), onPress: onRefresh }
  return {
    errorScreenOverlay: hasFailed && isEmpty ? <ErrorScreenOverlay ctaButtonProps={retry} {...overlayProps} /> : null,
  }
}
