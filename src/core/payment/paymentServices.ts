import { APIError } from '@/core/api/apiError'
import { t } from '@/locales/i18n'
import { UserCancelledError, VenmoNotInstalledError } from '@/util/errors'
import { Logger } from '@/util/logger'
import { withTimeout } from '@/util/withTimeout'

/** For what works unseen: a payment must not wait for it for ever. */
export const UNSEEN_WORK_LIMIT_MS = 10_000
const MEANT_FOR_USERS = [UserCancelledError, VenmoNotInstalledError, APIError]

/** For a service that shows a screen of its own, where the user may take any time. */
export async function openPaymentService<Answer>(answer: Promise<Answer>) {
  try {
    return await answer
  } catch (error) {
    if (!(error instanceof Error) || MEANT_FOR_USERS.some((kind) => error instanceof kind)) throw error
    // Its own words are for developers.
    Logger.warn(`A payment service failed - ${error.message}`)
    throw new Error(t('payment:service-failed'))
  }
}

export const askPaymentService = <Answer>(answer: Promise<Answer>) =>
  openPaymentService(withTimeout(answer, UNSEEN_WORK_LIMIT_MS))
