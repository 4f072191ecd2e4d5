/*
 * Serves the control page and runs the controls behind it. `serveControl` first settles who may
 * ask: the app feeds are open to a GET from any origin, and all else has to come from this
 * machine. Then it answers with a page file if the path names one, or finds the control by method
 * and path, reads its JSON input and runs it in a database transaction. A `Refusal` becomes an
 * answer with its own status, while other errors go on to the caller.
 */
import { readFile } from 'node:fs/promises'
import type { Backend } from '../frame/backend.ts'
import { allowAnyOrigin, type Exchange, namesJson, readBody, send, sendJson } from '../frame/http.ts'
import { badInput, notFound, Refusal } from '../frame/refusal.ts'

const PAGE_FILES: Record<string, [file: string, type: string]> = {
  '/dev': ['index.html', 'text/html'],
  '/dev/page.css': ['page.css', 'text/css'],
  '/dev/page.js': ['page.js', 'text/javascript'],
}

/** What the app's stand-ins read, from any phone. */
const APP_FEEDS = ['/dev/flags', '/dev/cards']
const OWN_HOST = /^(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/
const LOOPBACK = /^(::1$|(::ffff:)?127\.)/

// Controls sign in without a password: not for the network, a foreign page, or a foreign name that points here.
function isFromThisMachine({ request: { headers, socket } }: Exchange) {
  // Browsers leave `Origin` out of a plain page load, so a missing one counts as the page's own.
  // One that is sent has to match the host, port included.
  const { host = '', origin = `http://${host}` } = headers
  return LOOPBACK.test(socket.remoteAddress ?? '') && OWN_HOST.test(host) && origin === `http://${host}`
}

export async function serveControl(backend: Backend, exchange: Exchange) {
  const { method, path } = exchange
  if (method === 'GET' && APP_FEEDS.includes(path)) allowAnyOrigin(exchange)
  else if (!isFromThisMachine(exchange)) return send(exchange, 403, 'The controls answer only on their own machine.')

  const pageFile = PAGE_FILES[path]
  if (pageFile) {
    const content = await readFile(new URL(`page/${pageFile[0]}`, import.meta.url))
    const headers = { 'Content-Type': `${pageFile[1]}; charset=utf-8`, 'X-Frame-Options': 'DENY' }
    return send(exchange, 200, content, headers)
  }

  try {
    const found = backend.controls.find(({ signature }) => signature === `${method} ${path}`)
    if (!found) throw notFound(`There is no control ${method} ${path}.`)
    // Awaited before the transaction begins, because the callback below runs straight through and
    // its result is sent at once.
    const input = method === 'GET' ? {} : await readInput(exchange)
    const context = { ...backend, userId: undefined, url: exchange.url, query: exchange.query }
    backend.runDue()
    // A control that returns nothing still answers `{}`, since the page decodes each answer as
    // JSON.
    sendJson(exchange, 200, backend.db.transaction(() => found.run(context, input)) ?? {})
  } catch (error) {
    if (!(error instanceof Refusal)) throw error
    sendJson(exchange, error.status, error.body)
  }
}

async function readInput(exchange: Exchange) {
  if (!namesJson(exchange.request.headers['content-type']?.split(';')[0])) throw badInput('Controls take JSON.')
  const text = (await readBody(exchange)).toString()
  try {
    return JSON.parse(text || '{}')
  } catch {
    throw badInput('Controls take JSON.')
  }
}
