// Imported JSON loses its literal types, so the keys and placeholders of the texts are written out as types here.
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'

type Tree = { [key: string]: string | Tree }

const SOURCE = 'src/locales/en'
const TARGET = 'src/locales/generated'
const PLURAL_SUFFIX = /_(zero|one|other)$/

const placeholdersByKey = new Map<string, Set<string>>()
const pluralKeys = new Set<string>()

function collect(tree: Tree, prefix: string) {
  for (const [name, value] of Object.entries(tree)) {
    if (typeof value !== 'string') {
      collect(value, `${prefix}${name}.`)
      continue
    }
    const key = prefix + name.replace(PLURAL_SUFFIX, '')
    const placeholders = placeholdersByKey.get(key) ?? new Set()
    for (const [, placeholder = ''] of value.matchAll(/\{\{\s*(\w+)\s*\}\}/g)) placeholders.add(placeholder)
    if (PLURAL_SUFFIX.test(name)) {
      placeholders.add('count')
      pluralKeys.add(key)
    }
    placeholdersByKey.set(key, placeholders)
  }
}

const namespaces = readdirSync(SOURCE).map((file) => file.replace(/\.json$/, ''))
for (const namespace of namespaces)
  collect(JSON.parse(readFileSync(`${SOURCE}/${namespace}.json`, 'utf8')), `${namespace}:`)

const union = (names: Iterable<string>) => [...names].map((name) => `'${name}'`).join(' | ')
const entries = [...placeholdersByKey]
const code = [
  ...namespaces.map((namespace, index) => `import texts${index} from '../en/${namespace}.json'`),
  'export const en = {',
  ...namespaces.map((namespace, index) => `  '${namespace}': texts${index},`),
  '}',
  `export type PlainKey = ${union(entries.filter(([, names]) => names.size === 0).map(([key]) => key))}`,
  `export type PluralKey = ${union(pluralKeys)}`,
  'export interface Placeholders {',
  ...entries.filter(([, names]) => names.size > 0).map(([key, names]) => `  '${key}': ${union(names)}`),
  '}\n',
].join('\n')

const file = `${TARGET}/texts.ts`
mkdirSync(TARGET, { recursive: true })
if (!existsSync(file) || readFileSync(file, 'utf8') !== code) writeFileSync(file, code)
