// Imports point down the layers, and a feature never takes another feature's parts.
import { globSync, readFileSync } from 'node:fs'
import { posix } from 'node:path'

const LAYERS = [['schema', 'util', 'locales'], ['platform'], ['design'], ['core'], ['screen'], ['app']]
const IMPORT = /(?:^(?:import|export)( type)?\s[^'=()]*?|\b(?:import|require)\()'((?:\.|@\/)[^']*)'/gm

const heightOf = (folder = '') => LAYERS.findIndex((layer) => layer.includes(folder))

function faultOf(file: string, target: string, isTypeOnly: boolean) {
  const [, layer, feature] = file.split('/')
  const [root, targetLayer, targetFeature] = target.split('/')
  if (root !== 'src') return 'leaves src'
  // The full types of the store and the routes are put together in app and reach the core as types.
  if (isTypeOnly && targetLayer === 'app' && layer === 'core') return undefined
  if (heightOf(targetLayer) > heightOf(layer)) return `points up from ${layer} to ${targetLayer}`
  const isOtherFeature = layer === 'screen' && targetLayer === 'screen' && feature !== targetFeature
  if (isOtherFeature && /^[A-Z]/.test(posix.basename(target))) return "takes another feature's part: move it to core"
  return undefined
}

for (const path of globSync('src/**/*.{ts,tsx}', {
  exclude: ['**/generated/**', '**/*.test.*', 'src/app/testApp.ts', 'src/app/market-day/*'],
})) {
  const file = path.replaceAll('\\', '/')
  for (const [, type, source = ''] of readFileSync(file, 'utf8').matchAll(IMPORT)) {
    const target = source.startsWith('@/') ? `src/${source.slice(2)}` : posix.join(posix.dirname(file), source)
    const fault = faultOf(file, target, type !== undefined)
    if (!fault) continue
    console.error(`${file}: '${source}' ${fault}`)
    process.exitCode = 1
  }
}
