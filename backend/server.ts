import { once } from 'node:events'
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import { serveControl } from './control/serveControl.ts'
import { features } from './features.ts'
import { createBackend } from './frame/backend.ts'
import { allowAnyOrigin, type Exchange, isFromForeignPage, send, toExchange } from './frame/http.ts'
import { serveApi } from './frame/serveApi.ts'
import { servePicture } from './pictures/servePicture.ts'
import { serveWebPage } from './web/serveWebPage.ts'

type BackendOptions = { port?: number; host?: string; databasePath?: string }
export type RunningBackend = { origin: string; close(): Promise<void> }

export async function startBackend(options: BackendOptions = {}): Promise<RunningBackend> {
  const { port = 0, host = '127.0.0.1', databasePath = ':memory:' } = options
  const backend = createBackend(features, databasePath)

  function serve(exchange: Exchange) {
    // Any site that a developer visits could otherwise sign in as a sample user.
    if (isFromForeignPage(exchange)) return send(exchange, 403)
    const [area] = exchange.segments
    if (area === 'dev') return serveControl(backend, exchange)
    allowAnyOrigin(exchange)
    if (exchange.method === 'OPTIONS') return send(exchange, 204)
    if (area === 'v1') return serveApi(backend, exchange)
    return area === 'img' ? servePicture(backend.db, exchange) : serveWebPage(exchange)
  }

  async function onRequest(request: IncomingMessage, response: ServerResponse) {
    try {
      const exchange = toExchange(request, response)
      if (exchange) await serve(exchange)
      else response.writeHead(400).end()
    } catch (error) {
      if (!request.errored) console.error(error)
      if (!response.headersSent) response.writeHead(500)
      response.end()
    }
  }

  // Longer than clients keep an idle connection, so that none is closed under a request.
  const server = createServer({ keepAliveTimeout: 600_000 }, onRequest).listen(port, host)
  await once(server, 'listening')
  const address = server.address()

  return {
    origin: `http://localhost:${typeof address === 'object' ? address?.port : port}`,
    async close() {
      if (!server.listening) return
      const closed = once(server.close(), 'close')
      server.closeAllConnections()
      backend.faults.clear()
      await closed
      backend.db.close()
    },
  }
}
