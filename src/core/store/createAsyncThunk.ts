import { type AsyncThunk, type AsyncThunkOptions, createAsyncThunk as createThunk } from '@reduxjs/toolkit'
import { isNonNullObject } from '@/util/values'
import { createPayloadCreator, type OperationBody, type Payload } from './createPayloadCreator'
import type { OperationConfig } from './types'

export type Operation<Result, Arg = void> = AsyncThunk<Result, Arg, OperationConfig>

// The toolkit tells an abort and a skip by the name of what was thrown.
const isNamed = (thrown: unknown, name: string) => isNonNullObject(thrown) && thrown.name === name

/**
 * Makes an operation. What the body returns is the fulfilled payload, what it throws is the rejected payload.
 * A body that returns or throws another operation's final action hands on that outcome, abort and skip included.
 */
export function createAsyncThunk<Result = void, Arg = void>(
  type: string,
  body: OperationBody<Arg, Result>,
  options: AsyncThunkOptions<Arg, OperationConfig> = {},
): Operation<Payload<Result>, Arg> {
  const run = createPayloadCreator(body)
  const operation: Operation<Payload<Result>, Arg> = createThunk<Payload<Result>, Arg, OperationConfig>(
    type,
    async (arg, context) => {
      try {
        return await run(arg, context)
      } catch (thrown) {
        if (isNamed(thrown, 'AbortError')) throw thrown
        if (!isNamed(thrown, 'ConditionError')) return context.rejectWithValue(thrown)
        // The toolkit dispatches no final action for a skip, but this operation's pending action is already out.
        const skip = { name: 'ConditionError', message: 'An operation that this one needs was skipped' }
        context.dispatch(operation.rejected(skip, context.requestId, arg))
        throw skip
      }
    },
    options,
  )
  return operation
}
