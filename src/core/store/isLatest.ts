/** Whether an answer belongs to the request whose id a slice holds. With no id held, every answer counts. */
export const isLatest = (heldId: string | undefined, action: { meta: { requestId: string } }) =>
  heldId === undefined || heldId === action.meta.requestId
