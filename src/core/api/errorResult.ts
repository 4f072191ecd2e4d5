import { isRejected, type SerializedError } from '@reduxjs/toolkit'
import { t } from '@/locales/i18n'
import { UserCancelledError } from '@/util/errors'
import { APIError } from './apiError'

export type ErrorResult = {
  action: { type: string; payload: unknown; error: SerializedError; meta: { arg: unknown; requestId: string } }
  apiError?: APIError
  friendlyErrorMessage: string
}

export type ErrorHandler = (errorResult: ErrorResult) => void

export function toFriendlyErrorMessage(value: unknown, fallback?: string) {
  if (typeof value === 'string') return value
  // Without a word from the backend the message is the client's own, and that is for logs.
  if (value instanceof APIError && !value.error)
    return fallback ?? t(value.isUnanswered ? 'common:no-answer' : 'common:unknown-error')
  return (value instanceof Error && value.message) || (fallback ?? t('common:unknown-error'))
}

/** Nothing for a success, an abort, a skip, the user's cancellation and an error that the app answers as a whole. */
export function errorResultOf(action: unknown): ErrorResult | undefined {
  if (!isRejected(action)) return undefined
  const { payload, meta } = action
  if (meta.aborted || meta.condition || payload instanceof UserCancelledError) return undefined
  const apiError = payload instanceof APIError ? payload : undefined
  if (apiError?.globalException) return undefined
  return { action, apiError, friendlyErrorMessage: toFriendlyErrorMessage(payload) }
}

/** Never settles without an error result: whatever must end, such as a busy flag, awaits `dispatch`. */
export const waitForError = (pending: Promise<unknown>) =>
  new Promise<ErrorResult>((resolve) => {
    pending.then((action) => {
      const errorResult = errorResultOf(action)
      if (errorResult) resolve(errorResult)
    })
  })
