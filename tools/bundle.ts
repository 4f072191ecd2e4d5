import { globSync, readFileSync, writeFileSync } from 'node:fs'
import { run } from './run.ts'

export const EXPO_ENV = { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', EXPO_NO_TYPESCRIPT_SETUP: '1' }
// Plain exports in place of getters: a tenth less for a browser to read at every start.
export const WEB_ENV = { ...EXPO_ENV, EXPO_UNSTABLE_LIVE_BINDINGS: '0' }

/** Minified bundles. The journeys' one keeps the gallery and the stand-ins' switches. */
export const BUNDLES = {
  journeys: { platform: 'web', environment: 'dev' },
  web: { platform: 'web', environment: 'production' },
  android: { platform: 'android', environment: 'production' },
  ios: { platform: 'ios', environment: 'production' },
}
export type Bundle = keyof typeof BUNDLES

export const folderOf = (name: Bundle) => `dist/${name}`

export function bundle(name: Bundle) {
  const { platform, environment } = BUNDLES[name]
  console.log(`Bundling ${folderOf(name)}…`)
  run(`expo export --platform ${platform} --output-dir ${folderOf(name)}`, {
    env: { ...(platform === 'web' ? WEB_ENV : EXPO_ENV), EXPO_PUBLIC_ENVIRONMENT: environment },
    stdio: ['ignore', 'ignore', 'inherit'],
  })
  if (platform === 'web') completePage(folderOf(name))
}

// A browser sets up its locale data and its storage at their first use: here it does so while it waits for the scripts.
const WARM_UP = `<script>
  new Intl.DateTimeFormat().resolvedOptions()
  new Intl.NumberFormat(undefined, { style: 'currency', currency: 'USD' }).format(0)
  try { localStorage.length } catch {}
</script>`

/** Named in the page, the second script is fetched and read beside the first, which would otherwise have to ask for it. */
function completePage(folder: string) {
  const [script] = globSync('_expo/**/showApp-*.js', { cwd: folder })
  if (!script) throw new Error(`${folder} has no second script`)
  const page = `${folder}/index.html`
  const tag = `<script src="/${script.replaceAll('\\', '/')}" defer></script>`
  writeFileSync(page, readFileSync(page, 'utf8').replace('</body>', `${tag}${WARM_UP}</body>`))
}

if (import.meta.main) for (const name of process.argv.slice(2)) bundle(name as Bundle)
