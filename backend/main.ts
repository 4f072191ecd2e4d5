/*
 * Starts the backend with settings from the environment, port 4000 by default, and prints where it
 * listens.
 */
import { fileURLToPath } from 'node:url'
import { startBackend } from './server.ts'

const { origin } = await startBackend({
  port: Number(process.env.PORT ?? 4000),
  host: process.env.HOST,
  databasePath: fileURLToPath(new URL('../.data/backend.sqlite', import.meta.url)),
})
console.log(`Local backend at ${origin}, control page at ${origin}/dev/`)
