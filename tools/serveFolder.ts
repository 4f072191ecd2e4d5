import { once } from 'node:events'
import { readFileSync, statSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { extname, join, normalize } from 'node:path'

const TYPES: Record<string, string> = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
}

/** Serves a web bundle on a free port; any other path gets the app, which reads it as a link. */
export async function serveFolder(folder: string) {
  const server = createServer((request, response) => {
    const asked = join(folder, normalize(decodeURIComponent(new URL(request.url ?? '/', 'http://app').pathname)))
    const file = statSync(asked, { throwIfNoEntry: false })?.isFile() ? asked : join(folder, 'index.html')
    response.setHeader('Content-Type', TYPES[extname(file)] ?? 'application/octet-stream')
    response.setHeader('Cache-Control', 'max-age=3600')
    response.end(readFileSync(file))
  })
  await once(server.listen(0, '127.0.0.1'), 'listening')
  return {
    origin: `http://localhost:${(server.address() as AddressInfo).port}`,
    close() {
      server.close()
      server.closeAllConnections()
    },
  }
}
