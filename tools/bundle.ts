import { run } from './run.ts'

export const EXPO_ENV = { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', EXPO_NO_TYPESCRIPT_SETUP: '1' }

/** Minified bundles for the local backend. The journeys' one keeps the gallery and the stand-ins' switches. */
const BUNDLES = {
  journeys: { platform: 'web', environment: 'dev' },
  web: { platform: 'web', environment: 'local' },
  android: { platform: 'android', environment: 'local' },
  ios: { platform: 'ios', environment: 'local' },
}
export type Bundle = keyof typeof BUNDLES

export const folderOf = (name: Bundle) => `dist/${name}`

export function bundle(name: Bundle) {
  const { platform, environment } = BUNDLES[name]
  console.log(`Bundling ${folderOf(name)}…`)
  run(`expo export --platform ${platform} --output-dir ${folderOf(name)}`, {
    env: { ...EXPO_ENV, EXPO_PUBLIC_ENVIRONMENT: environment },
    stdio: ['ignore', 'ignore', 'inherit'],
  })
}

if (import.meta.main) for (const name of process.argv.slice(2)) bundle(name as Bundle)
