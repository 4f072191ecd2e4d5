import type { Exchange } from '../frame/http.ts'
import { fingerprint } from '../frame/signing.ts'

const MAX_ENTRIES = 5000
const MAX_TEXT_LENGTH = 500
const SECRET =
  /password|token|code|captcha|nonce|cvv|ssn|cert|cardNumber|accountNumber|routingNumber|branchId|encrypted|birthday/i
const HARMLESS = /zip_?code|errorCode|pageToken/i

export type LoggedRequest = {
  id: number
  /** Milliseconds since the epoch. */
  time: number
  method: string
  path: string
  query: Record<string, unknown>
  /** The decoded request in its JSON form. */
  body?: Record<string, unknown>
  /** The `fingerprint` of the access token that the request carried. */
  token?: string
  userId?: string
  /** Missing until the answer has left; 0 for a broken connection. */
  status?: number
}

export type RequestFilter = {
  method?: string
  /** The whole path, in which "*" stands for any text. */
  path?: string
  userId?: string
}

export function matchesRequest({ method, path, userId }: RequestFilter, request: LoggedRequest) {
  const pattern = (path || '*').replace(/[^\w*]/g, '\\$&').replaceAll('*', '.*')
  if ((method && method !== request.method) || (userId && userId !== request.userId)) return false
  return new RegExp(`^${pattern}$`).test(request.path)
}

export function masked(value: unknown): Record<string, unknown> {
  const mask = (name: string, field: unknown) => {
    if (SECRET.test(name) && !HARMLESS.test(name)) return '•••'
    return typeof field === 'string' && field.length > MAX_TEXT_LENGTH ? `${field.slice(0, MAX_TEXT_LENGTH)}…` : field
  }
  return JSON.parse(JSON.stringify(value, mask))
}

export class RequestLog {
  entries: LoggedRequest[] = []
  #count = 0

  add({ method, path, query }: Exchange, accessToken: string, userId: number | undefined) {
    const entry: LoggedRequest = {
      id: ++this.#count,
      time: Date.now(),
      method,
      path,
      query: masked(Object.fromEntries(query)),
      token: accessToken ? fingerprint(accessToken) : undefined,
      userId: userId?.toString(),
    }
    if (this.entries.push(entry) > MAX_ENTRIES) this.entries.shift()
    return entry
  }
}
