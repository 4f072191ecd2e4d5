import { api } from '@/schema/api'
import { decode } from './decode'
import { HttpError, NETWORK_TIMEOUT_ERROR_MESSAGE } from './http'

const { Code } = api.Error

/** The refusals that the app answers as a whole; the caller's error handler never sees them. */
export const globalExceptionCodes: ReadonlySet<api.Error.Code> = new Set([
  Code.UNSUPPORTED_VERSION,
  Code.KYC_REQUIRED,
  Code.CARD_VERIFICATION_REQUIRED,
  Code.CARD_VERIFICATION_IN_PROGRESS,
  Code.DOWN_FOR_MAINTENANCE,
  Code.USER_SUSPENDED,
  Code.FORCE_LOGOUT,
  Code.ID_VERIFICATION_REQUIRED,
  Code.ID_VERIFICATION_IN_PROGRESS,
  Code.ID_VERIFICATION_FAILED,
  Code.DOC_VALID_REQUIRED_XOR_ID_VERIF,
  Code.DOC_VALID_REQUIRED_XOR_FAIL,
  Code.CIP_REQUIRED,
  Code.USER_AGREEMENT_CONSENT_REQUIRED,
])

function backendErrorOf(cause: unknown) {
  if (!(cause instanceof HttpError) || !cause.response) return undefined
  try {
    return decode(api.Error, cause.response, { strict: true })
  } catch {
    return undefined
  }
}

function messageOf(cause: unknown) {
  if (typeof cause === 'string') return cause
  return cause instanceof Error ? cause.message : 'Unknown error occurred while processing a request/response'
}

export class APIError extends Error {
  override name = 'APIError'
  /** What the backend said, if it said anything. */
  readonly error?: api.Error

  constructor(cause: unknown, error = backendErrorOf(cause)) {
    super(error ? error.message : messageOf(cause), { cause })
    this.error = error
  }

  get globalException() {
    return this.error && globalExceptionCodes.has(this.error.code) ? this.error : undefined
  }

  /** The HTTP status, if an answer came. */
  get status() {
    return this.cause instanceof HttpError ? this.cause.response?.status : undefined
  }

  get isUnanswered() {
    return this.cause instanceof HttpError && !this.cause.response
  }

  get isTimeout() {
    return this.message === NETWORK_TIMEOUT_ERROR_MESSAGE
  }
}

export const saysGone = (code?: api.Error.Code) => code === Code.NOT_FOUND || code === Code.ITEM_NOT_FOUND

/** What the backend said when it refused the operation that ended with this action, app-wide codes included. */
export const refusalOf = ({ payload }: { payload: unknown }) =>
  payload instanceof APIError ? payload.error : undefined

/** The user acted on something that is no longer so: show what is there now. */
export const hasChangedMeanwhile = (outcome: { payload: unknown }) =>
  refusalOf(outcome)?.code === Code.ITEM_STATE_CHANGED
