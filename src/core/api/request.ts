import { isSessionOver, updateSession } from '@/core/store/authSlice'
import type { AppState, OperationContext } from '@/core/store/types'
import type { Message } from '@/schema/api'
import { checksumOfShown } from '@/util/checksum'
import { isNotNil } from '@/util/values'
import { APIError } from './apiError'
import { followBackendClock } from './backendClock'
import { type Decoder, decodeOrLog } from './decode'
import { encodeJSON, encodeProtobuf } from './encode'
import { createDefaultHeaders } from './headers'
import { type HttpRequest, isAnswerLost, sendHttp } from './http'

const DEFAULT_TIMEOUT = 20_000
export const ONE_MINUTE_TIMEOUT = 60_000

type QueryValue = string | number | boolean

export type RequestDescription = {
  method: HttpRequest['method']
  path: string
  /** A key without a value is left out; a list repeats its key. */
  params?: Record<string, QueryValue | readonly QueryValue[] | null | undefined>
  data?: Message | null
  timeout?: number
  /** Whether it may be sent twice. A GET always may. */
  isRepeatable?: boolean
  /** What the user saw: the backend refuses when it has changed since. Only a checksum leaves the phone. */
  shown?: object
}

const defaultRequestConfig = async (state: AppState) =>
  ({
    baseURL: state.debug.lorvexBaseUrl,
    headers: await createDefaultHeaders(state),
    responseType: state.debug.useJSONForAcceptHeader ? 'json' : 'arraybuffer',
    timeout: DEFAULT_TIMEOUT,
    encode: state.debug.useJSONForContentTypeHeader ? encodeJSON : encodeProtobuf,
  }) as const

function urlOf(baseURL: string, { path, params = {} }: RequestDescription) {
  const query = Object.entries(params)
    .flatMap(([key, values]) =>
      [values]
        .flat()
        .filter(isNotNil)
        .map((value) => `${key}=${encodeURIComponent(value)}`),
    )
    .join('&')
  return `${baseURL.replace(/\/$/, '')}/${path.replace(/^\//, '')}${query && `?${query}`}`
}

/** One exchange with the backend, with whatever token is held now. Fails with nothing but an `APIError`. */
export async function request<T>(
  description: RequestDescription,
  decoder: Decoder<T>,
  { dispatch, getState, signal }: Pick<OperationContext, 'dispatch' | 'getState'> & { signal?: AbortSignal },
): Promise<T> {
  try {
    if (isSessionOver(getState().auth.session)) dispatch(updateSession())
    const { baseURL, encode, headers, ...defaults } = await defaultRequestConfig(getState())
    const { method, isRepeatable = method === 'GET', data, shown, timeout = defaults.timeout } = description
    const body = data ? encode(data) : undefined
    if (shown) headers['If-Match'] = `"${checksumOfShown(shown)}"`
    const url = urlOf(baseURL, description)
    const send = () => sendHttp({ ...defaults, url, headers, method, body, timeout, signal })
    const response = await send().catch((error) => {
      // On a bad line a page that waits for five answers would else fail every second time.
      if (isRepeatable && isAnswerLost(error)) return send()
      throw error
    })
    const answer = decodeOrLog(decoder)(response)
    followBackendClock(response.date)
    return answer
  } catch (error) {
    throw new APIError(error)
  }
}
