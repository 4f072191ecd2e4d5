// The local backend and the app's development server, side by side until one of them ends.
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { createServer } from 'node:net'
import { EXPO_ENV } from './bundle.ts'

for (const port of [4000, 8081]) {
  const probe = createServer().listen(port, '127.0.0.1')
  await once(probe, 'listening').catch(() => {
    console.error(`Port ${port} is taken. Is "npm start" running in another window? End that, and start again.`)
    process.exit(1)
  })
  await once(probe.close(), 'close')
}

const forPhone = process.argv.includes('--phone')
const backend = spawn(process.execPath, ['backend/main.ts'], {
  stdio: ['ignore', 'inherit', 'inherit'],
  env: { ...process.env, ...(forPhone && { HOST: '0.0.0.0' }) },
})

console.log(`
  Vendaro
    App           http://localhost:8081
    Control page  http://localhost:4000/dev/
    Sign in as    ana@example.com (buyer) or ben@example.com (seller), password sample-pass
    On a phone    ${forPhone ? 'scan the code below' : '"npm start -- --phone" opens the backend to your network; then scan the code'}
`)

const app = spawn(
  process.execPath,
  ['node_modules/expo/bin/cli', 'start', '--port', '8081', forPhone ? '--lan' : '--localhost'],
  {
    stdio: 'inherit',
    // Offline, the command line counts as signed out, and Expo Go on an iPhone demands a matching account.
    env: { ...EXPO_ENV, ...(forPhone && { EXPO_OFFLINE: undefined }) },
  },
)

function stop(code: number | null) {
  backend.kill()
  app.kill()
  process.exit(code ?? 0)
}
backend.on('exit', stop)
app.on('exit', stop)
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => stop(0))
