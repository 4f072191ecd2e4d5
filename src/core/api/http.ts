export const NETWORK_TIMEOUT_ERROR_MESSAGE = 'Network Timeout Period Exceeded'
const NETWORK_ERROR_MESSAGE = 'Network Error'

export type HttpRequest = {
  url: string
  method: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'
  headers: Record<string, string>
  body?: string | Uint8Array<ArrayBuffer>
  responseType: 'json' | 'arraybuffer'
  timeout: number
  signal?: AbortSignal
}

/** `data` is the body's bytes, or its text when JSON was asked for. */
export type HttpResponse = { status: number; statusText: string; date: string | null; data: Uint8Array | string }

/** Holds nothing of the request, whose headers and body are secret. */
export class HttpError extends Error {
  override name = 'HttpError'
  readonly response?: HttpResponse

  constructor(message: string, response?: HttpResponse) {
    super(message)
    this.response = response
  }
}

/** The line broke: neither a time-out, for which the user has waited long enough, nor an abort. */
export const isAnswerLost = (error: unknown) => error instanceof HttpError && error.message === NETWORK_ERROR_MESSAGE

export async function sendHttp({ url, responseType, timeout, signal, ...init }: HttpRequest): Promise<HttpResponse> {
  const controller = new AbortController()
  const cancel = () => controller.abort()
  const timer = setTimeout(cancel, timeout)
  signal?.addEventListener('abort', cancel)
  if (signal?.aborted) cancel()

  let response: HttpResponse
  try {
    const answer = await fetch(url, { ...init, signal: controller.signal })
    const data = responseType === 'json' ? await answer.text() : new Uint8Array(await answer.arrayBuffer())
    response = { status: answer.status, statusText: answer.statusText, date: answer.headers.get('Date'), data }
  } catch {
    if (signal?.aborted) throw new HttpError('Request cancelled')
    throw new HttpError(controller.signal.aborted ? NETWORK_TIMEOUT_ERROR_MESSAGE : NETWORK_ERROR_MESSAGE)
  } finally {
    clearTimeout(timer)
    signal?.removeEventListener('abort', cancel)
  }

  if (response.status >= 200 && response.status < 300) return response
  throw new HttpError(`Network error [${response.status} ${response.statusText}]`, response)
}
