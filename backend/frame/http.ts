import type { IncomingMessage, OutgoingHttpHeaders, ServerResponse } from 'node:http'
import { badInput } from './refusal.ts'

// A photo of 10 MB as base64 text, with room to spare.
const MAX_BODY_BYTES = 16 * 1024 * 1024

export type Exchange = {
  request: IncomingMessage
  response: ServerResponse
  method: string
  path: string
  segments: string[]
  query: URLSearchParams
  /** Makes a stored path absolute with the host that the caller used, so that phones can load it too. */
  url(path: string): string
}

/** Nothing for an address that can't be decoded. */
export function toExchange(request: IncomingMessage, response: ServerResponse): Exchange | undefined {
  const [target = '', ...search] = (request.url ?? '').split('?')
  const parts = target.split('/').filter(Boolean)
  const origin = `http://${request.headers.host}`
  try {
    return {
      request,
      response,
      method: request.method ?? 'GET',
      path: `/${parts.join('/')}`,
      segments: parts.map(decodeURIComponent),
      query: new URLSearchParams(search.join('?')),
      url: (path) => (path.startsWith('/') ? origin + path : path),
    }
  } catch {
    return undefined
  }
}

export async function readBody({ request }: Exchange) {
  const chunks: Buffer[] = []
  let size = 0
  for await (const chunk of request) {
    size += chunk.length
    if (size <= MAX_BODY_BYTES) chunks.push(chunk)
  }
  if (size > MAX_BODY_BYTES) throw badInput('That is too large to send.')
  return Buffer.concat(chunks)
}

export const namesJson = (header: string | undefined) => header?.includes('application/json') ?? false

/** The app's own page is on another port of the same host. Only browsers send an `Origin`. */
export function isFromForeignPage({ request: { headers } }: Exchange) {
  const { host, origin } = headers
  return origin !== undefined && URL.parse(origin)?.hostname !== (URL.parse(`http://${host}`)?.hostname ?? '')
}

export function allowAnyOrigin({ request, response, method }: Exchange) {
  response.setHeader('Access-Control-Allow-Origin', '*')
  response.setHeader('Access-Control-Expose-Headers', 'Date')
  if (method !== 'OPTIONS') return
  response.setHeader('Access-Control-Allow-Methods', 'GET, POST, PUT, PATCH, DELETE')
  // Echoed, because "*" doesn't cover Authorization.
  response.setHeader('Access-Control-Allow-Headers', request.headers['access-control-request-headers'] ?? '')
  response.setHeader('Access-Control-Max-Age', 3600)
}

export function send(exchange: Exchange, status: number, body?: string | Uint8Array, headers?: OutgoingHttpHeaders) {
  const common = {
    'Cache-Control': 'no-store',
    'Content-Length': Buffer.byteLength(body ?? ''),
    // Node's own doesn't follow a clock that a test has moved.
    Date: new Date().toUTCString(),
  }
  exchange.response.writeHead(status, { ...common, ...headers }).end(body)
}

export function sendJson(exchange: Exchange, status: number, value: unknown) {
  send(exchange, status, JSON.stringify(value), { 'Content-Type': 'application/json' })
}

export function sendHtml(exchange: Exchange, html: string) {
  send(exchange, 200, html, { 'Content-Type': 'text/html; charset=utf-8' })
}
