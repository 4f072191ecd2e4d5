import { startBackend } from '../../backend/server.ts'

process.send?.((await startBackend()).origin)
process.on('disconnect', () => process.exit())
