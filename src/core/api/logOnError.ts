/*
 * Logs a rejected action as a warning, unless the failure is an expected one: a time-out, or a
 * backend exception from the list. The text comes from the most telling source at hand, first the
 * backend's error, then the client's own, then the action's serialized error or the friendly
 * message.
 */
import { Logger } from '@/util/logger'
import type { APIError } from './apiError'
import type { ErrorResult } from './errorResult'

// Users run into these in ordinary use.
const EXPECTED_EXCEPTIONS = [
  'DisallowManualPromoteForAutoPriceDropItemException',
  'FriendAddLimitException',
  'ExceedingDailyPayoutRequestLimitException',
  'UnsupportedPayoutCardException',
  'SalesInsufficientException',
  'BaseBalanceAlreadyUpdatedException',
  'CardVerificationInvalidAmountException',
  'CardVerificationExceedTrialsException',
  'PasswordNotMatchException',
  'UnrelatedUserException',
  'SmsTermOfValidityException',
  'ItemStatusChangeException',
  'WeakPasswordException',
  'DeletedItemsException',
  'ContactChatDuplicateException',
  'PurchaseNotAllowedIpException',
  'IncludeEmojiException',
]

/**
 * Compares by part of the name, so a qualified name such as x.y.WeakPasswordException matches too.
 * Without a backend error the comparison yields undefined, which counts as no match.
 */
const isExpected = ({ isTimeout, error }: APIError) =>
  isTimeout || EXPECTED_EXCEPTIONS.some((name) => error?.exception.includes(name))

/**
 * JSON.stringify calls this for each key at each depth, so a nested passwordResetToken is masked
 * as well.
 */
const maskSecrets = (key: string, value: unknown) => (key === 'passwordResetToken' ? '***' : value)

/**
 * The order matters: apiError is the payload itself, so testing the payload first would log a
 * stack in place of the backend's answer.
 */
function detailOf({ action, apiError, friendlyErrorMessage }: ErrorResult) {
  if (apiError?.error) return `\t${JSON.stringify(apiError.error, maskSecrets)}`
  if (apiError) return `\tname: ${apiError.name}, message: ${apiError.message}, stack: ${apiError.stack ?? ''}`
  if (action.payload instanceof Error) return action.payload.stack ?? action.payload.message
  // Reached when the payload is no Error, so only Redux Toolkit's serialized error can still
  // supply a stack.
  return action.error.stack ?? `\t${friendlyErrorMessage}`
}

export function logOnError(errorResult: ErrorResult) {
  const { action, apiError } = errorResult
  if (apiError && isExpected(apiError)) return
  // Passed on only if it is a real Error; other payloads are represented by the text alone.
  const error = action.payload instanceof Error ? action.payload : undefined
  Logger.warn(`Action '${action.type}' was rejected with error:\n${detailOf(errorResult)}`, undefined, error)
}
