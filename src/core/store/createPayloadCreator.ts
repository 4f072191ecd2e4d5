import { isFulfilled, isRejected } from '@reduxjs/toolkit'
import type { OperationContext } from './types'

export type OperationBody<Arg, Result> = (arg: Arg, context: OperationContext) => Result | Promise<Result>

/** A body may answer with another operation's final action; its callers get what that action carries. */
export type Payload<Result> = Result extends { meta: { requestStatus: 'rejected' } }
  ? never
  : Result extends { meta: { requestStatus: 'fulfilled' }; payload: infer Inner }
    ? Inner
    : Result

function payloadOf<Result>(result: Result): Payload<Result>
function payloadOf(result: unknown) {
  if (isRejected(result)) throw result
  return isFulfilled(result) ? result.payload : result
}

/** Hands on the outcome of another operation whose final action the body returns or throws. */
export const createPayloadCreator =
  <Arg = void, Result = void>(body: OperationBody<Arg, Result>) =>
  async (arg: Arg, context: OperationContext): Promise<Payload<Result>> => {
    try {
      return payloadOf(await body(arg, context))
    } catch (thrown) {
      throw isRejected(thrown) ? (thrown.payload ?? thrown.error) : thrown
    }
  }
