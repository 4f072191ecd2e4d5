import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import type { AppState } from '@/core/store/types'
import type { Message, MessageClass } from '@/schema/api'
import { createTurns } from '@/util/createTurns'
import { createAPIPayloadCreator } from './createAPIPayloadCreator'
import { decodeAs } from './decode'
import type { RequestDescription } from './request'

type Endpoint<Answer extends Message, Arg> = {
  type: string
  /** Fields of the argument that this leaves out still reach the reducers, in `meta.arg`. */
  request: (arg: Arg) => RequestDescription
  /** A function, so that the class is set up with the first answer and not when the app starts. */
  response: () => MessageClass<Answer>
  timeout?: number
  /** The few fields that the user acts on, as the screen showed them; the route compares them with those of now. */
  shown?: (arg: NoInfer<Arg>) => object | undefined
  /** For a write whose repeat changes nothing: it is sent once more when its answer gets lost, as every read is. */
  isRepeatable?: boolean
  /** Requests that name the same queue leave one after the other, in the order in which they were dispatched. */
  queue?: (arg: NoInfer<Arg>) => string
  condition?: (arg: NoInfer<Arg>, context: { getState(): AppState }) => boolean
}

const inTurn = createTurns()

/** Makes the operation for one call of the backend. */
export function endpoint<Answer extends Message, Arg = void>(definition: Endpoint<Answer, Arg>) {
  const { type, request, response, timeout, shown, condition, isRepeatable, queue } = definition
  const call = createAPIPayloadCreator<Answer, Arg>(
    (arg) => ({ timeout, isRepeatable, shown: shown?.(arg), ...request(arg) }),
    (answer) => decodeAs(response())(answer),
  )
  return createAsyncThunk<Answer, Arg>(
    type,
    (arg, context) => (queue ? inTurn(queue(arg), () => call(arg, context)) : call(arg, context)),
    // The request follows the signal by itself, and a renewed token must be stored whatever becomes of it.
    { condition, shieldsInner: true },
  )
}

export const isAuthenticated = (_: unknown, { getState }: { getState(): AppState }) =>
  getState().auth.currentUserID != null

export const get = (path: string, params?: RequestDescription['params']): RequestDescription => ({
  method: 'GET',
  path,
  params,
})

const withBody =
  (method: RequestDescription['method']) =>
  (path: string, data?: Message): RequestDescription => ({ method, path, data })

export const post = withBody('POST')
/** A POST that only asks, as a GET would if its question fitted into the address. */
export const query = (path: string, data?: Message): RequestDescription => ({ ...post(path, data), isRepeatable: true })
export const put = withBody('PUT')
export const patch = withBody('PATCH')
export const del = withBody('DELETE')
