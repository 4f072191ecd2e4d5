/*
 * Turns transfer status and method values into translated text and says which statuses count as
 * cancelled. The cancelled set is checked first for the short chip text, while the detailed
 * message has a separate wording per status.
 */
import { t } from '@/locales/i18n'
import { api } from '@/schema/api'

const { TransferStatus: Status, TransferMethod: Method } = api

/**
 * Failed and reversed payouts belong here too, so they get the same chip text and negative colour
 * as a cancellation.
 */
export const TRANSFER_CANCEL_KINDS: ReadonlySet<api.TransferStatus> = new Set([
  Status.TransferStatus_CANCEL,
  Status.TransferStatus_SELF_CANCEL,
  Status.TransferStatus_DELETED,
  Status.TransferStatus_FAILED,
  Status.TransferStatus_PAYOUT_REVERSED,
])

/**
 * The texts are functions so that t runs when a message is asked for, not once while the module
 * loads.
 */
const STATUS_TEXTS = new Map<api.TransferStatus, () => string>([
  [Status.TransferStatus_DONE, () => t('balance:request-status.complete')],
  [Status.TransferStatus_WAIT, () => t('balance:request-status.processing')],
  [Status.TransferStatus_PENDING, () => t('balance:request-status.pending')],
  [Status.TransferStatus_CANCEL, () => t('balance:request-status.canceled-by-vendaro')],
  [Status.TransferStatus_DELETED, () => t('balance:request-status.deleted')],
  [Status.TransferStatus_SELF_CANCEL, () => t('balance:request-status.canceled')],
  [Status.TransferStatus_PAYOUT_REVERSED, () => t('balance:request-status.returned')],
  [Status.TransferStatus_FAILED, () => t('balance:request-status.declined')],
])

/**
 * A status without an entry is shown as its raw enum value in text form.
 */
export const statusMessageOf = (status: api.TransferStatus) => STATUS_TEXTS.get(status)?.() ?? String(status)

/**
 * Returns undefined for a completed transfer and for a status not handled here, so callers must
 * cope with having no chip text.
 */
export function chipTextOf(status: api.TransferStatus) {
  if (TRANSFER_CANCEL_KINDS.has(status)) return t('balance:canceled')
  if (status === Status.TransferStatus_PENDING) return t('balance:pending')
  return status === Status.TransferStatus_WAIT ? t('balance:processing') : undefined
}

export function methodNameOf(method: api.TransferMethod) {
  if (method === Method.TransferMethod_INSTANT_PAY) return t('balance:instant-pay')
  return method === Method.TransferMethod_DIRECT_DEPOSIT ? t('balance:direct-deposit') : ''
}
