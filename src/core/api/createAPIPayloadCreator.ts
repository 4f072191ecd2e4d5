/*
 * Makes the function that runs a backend operation: it sees to the token, describes the request
 * from the argument, sends it and decodes the answer. An error from any of these steps passes
 * through `handleError`, which always rethrows, so the operation still ends as rejected.
 */
import { hookGlobalException } from '@/core/store/systemOperations'
import type { OperationContext } from '@/core/store/types'
import { APIError } from './apiError'
import type { Decoder } from './decode'
import { type RequestDescription, request } from './request'
import { ensureToken } from './token'

function handleError(error: unknown, { dispatch, signal }: OperationContext): never {
  const exception = error instanceof APIError && error.globalException
  // An aborted operation still fails, but no longer changes the system state.
  if (exception && !signal.aborted) dispatch(hookGlobalException(exception))
  throw error
}

/** The body of a backend operation, for `createAsyncThunk`. */
export const createAPIPayloadCreator =
  <Result, Arg = void>(
    describe: (arg: Arg) => RequestDescription | Promise<RequestDescription>,
    decoder: Decoder<Result>,
  ) =>
  async (arg: Arg, context: OperationContext): Promise<Result> => {
    try {
      await ensureToken(context)
      // The inner `await` matters: if the bare promise were returned, its rejection would bypass
      // the catch below.
      return await request(await describe(arg), decoder, context)
    } catch (error) {
      handleError(error, context)
    }
  }
