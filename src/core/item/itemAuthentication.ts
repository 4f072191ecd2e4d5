import { api } from '@/schema/api'

/** Whether the seller has to see to the authenticity check before the item can go on sale. */
export function isAuthenticationRequired(detail: api.ItemDetail | null | undefined) {
  const { NEED_MORE_INFO, WAIT_PAYMENT, APPROVED } = api.AuthenticItemStatus.Status
  const status = detail?.AuthenticItemStatus?.status
  if (status === NEED_MORE_INFO || status === WAIT_PAYMENT) return true
  return !!detail?.AuthenticItemCriteria?.isMandatory && status !== APPROVED
}
