type AnyOperation = { fulfilled: { match(action: unknown): boolean } }
type Fulfilled<Action> = Extract<Action, { meta: { requestStatus: 'fulfilled' } }>

/** Never settles unless one of the operations succeeded: whatever must end, such as a busy flag, awaits `dispatch`. */
export const waitForSuccess = <Action>(pending: Promise<Action>, ...operations: AnyOperation[]) =>
  new Promise<Fulfilled<Action>>((resolve) => {
    pending.then(
      (action) => operations.some(({ fulfilled }) => fulfilled.match(action)) && resolve(action as Fulfilled<Action>),
    )
  })
