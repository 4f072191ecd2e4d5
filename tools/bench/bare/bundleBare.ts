import { mkdirSync, writeFileSync } from 'node:fs'
import { EXPO_ENV } from '../../bundle.ts'
import { run } from '../../run.ts'

const PAGE = `<!doctype html><style>html, body, #root { height: 100%; margin: 0 } #root { display: flex }</style>
<div id="root"></div><script src="/index.js" defer></script>`

/** Bundles one of this folder's tiny apps, and gives the folder to serve. */
export function bundleBare(name: 'BareScreen' | 'BareList') {
  const folder = `dist/${name}`
  mkdirSync(folder, { recursive: true })
  writeFileSync(`${folder}/index.html`, PAGE)
  const files = `--entry-file tools/bench/bare/${name}.tsx --bundle-output ${folder}/index.js`
  const env = { ...EXPO_ENV, EXPO_PUBLIC_ENVIRONMENT: 'local' }
  run(`expo export:embed --platform web --dev false --minify true ${files}`, { env, stdio: 'ignore' })
  return folder
}
