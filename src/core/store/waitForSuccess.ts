import { isRejected } from '@reduxjs/toolkit'

type AnyOperation = { fulfilled: { match(action: unknown): boolean } }
type Fulfilled<Action> = Extract<Action, { meta: { requestStatus: 'fulfilled' } }>

const isSuccessOf = <Action>(action: Action, operations: AnyOperation[]): action is Fulfilled<Action> =>
  operations.some(({ fulfilled }) => fulfilled.match(action))

/** Never settles unless one of the operations succeeded: whatever must end, such as a busy flag, awaits `dispatch`. */
export const waitForSuccess = <Action>(pending: Promise<Action>, ...operations: AnyOperation[]) =>
  new Promise<Fulfilled<Action>>((resolve) => {
    pending.then((action) => isSuccessOf(action, operations) && resolve(action))
  })

export async function waitForSuccessOrThrow<Action>(pending: Promise<Action>, ...operations: AnyOperation[]) {
  const action: Action = await pending
  if (isSuccessOf(action, operations)) return action
  throw isRejected(action) ? (action.payload ?? action.error) : action
}
