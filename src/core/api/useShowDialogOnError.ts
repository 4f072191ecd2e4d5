import { useCallback } from 'react'
import { type DialogButtonProps, type DialogOptions, useDialog } from '@/design'
import { t } from '@/locales/i18n'
import type { api } from '@/schema/api'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'
import type { ErrorHandler, ErrorResult } from './errorResult'
import { usePerformCallToAction } from './usePerformCallToAction'

/** `dispatch(operation(), showDialogOnError())`. The options' texts and buttons come first, then the backend's. */
export function useShowDialogOnError() {
  const { showDialog } = useDialog()
  const perform = usePerformCallToAction()

  function buttonOf(given: api.CallToAction.Button | null | undefined): DialogButtonProps | undefined {
    if (!given?.button?.title) return undefined
    return { title: given.button.title, onPress: () => given.action && perform(given.action) }
  }

  const show = useAutoUpdatedRef((options: DialogOptions, { apiError, friendlyErrorMessage }: ErrorResult) => {
    if ('content' in options) return showDialog(options)
    const callToAction = apiError?.error?.callToAction
    const buttons =
      options.primaryButtonProps || options.secondaryButtonProps
        ? options
        : {
            primaryButtonProps: buttonOf(callToAction?.primaryButton),
            secondaryButtonProps: buttonOf(callToAction?.secondaryButton),
          }
    showDialog({
      ...options,
      title: options.title ?? (callToAction?.title || undefined),
      bodyText: options.bodyText ?? (callToAction?.body || friendlyErrorMessage),
      primaryButtonProps:
        buttons.primaryButtonProps ?? (buttons.secondaryButtonProps ? undefined : { title: t('common:ok') }),
      secondaryButtonProps: buttons.secondaryButtonProps,
    })
  })

  return useCallback(
    (options: DialogOptions = {}): ErrorHandler =>
      (errorResult) =>
        show.current(options, errorResult),
    [show],
  )
}
