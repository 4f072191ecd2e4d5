// Our message classes against the static code of protobufjs: speed on a home page, and size as Hermes bytecode.
import { execFileSync } from 'node:child_process'
import { globSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import { stripTypeScriptTypes } from 'node:module'
import { api, type MessageClass } from '../../src/schema/api.ts'
import { classAt, loadStaticCode, staticCodeFile } from '../schema/staticCode.ts'
import { median, report } from './report.ts'

const ITEMS = 300
const ITEMS_A_LIST = 20
const SELLERS = 60
const ROUNDS = 41
const CALLS_A_ROUND = 50

const times = <T>(length: number, make: (index: number) => T) => Array.from({ length }, (_, index) => make(index))
const byId = <T extends { id: string }>(records: T[]) => Object.fromEntries(records.map((entry) => [entry.id, entry]))

const users = times(SELLERS, (n) => ({ id: `${1000 + n}`, name: `Seller ${n}`, photoUrl: `https://img.test/u/${n}` }))
const items = times(ITEMS, (n) => ({
  id: `m${10_000_000_000 + n}`,
  name: `Leather shoes in size ${n % 14}, worn twice`,
  status: 'ON_SALE',
  sellerId: `${1000 + (n % SELLERS)}`,
  categoryId: n,
  photoUrl: `https://img.test/photos/m${10_000_000_000 + n}_1.webp`,
  price: 400 + n * 150,
  likes: n % 30,
  created: 1_790_000_000 + n,
  updated: 1_791_000_000 + n,
  isShippingCostFreeForBuyer: n % 3 === 0,
  itemDecorations: n % 4 === 0 ? [{ type: 1, imageUrl: 'https://img.test/badge.webp' }] : [],
}))
const itemLists = times(ITEMS / ITEMS_A_LIST, (n) => ({
  title: `Picked for you ${n}`,
  itemIds: items.slice(n * ITEMS_A_LIST, (n + 1) * ITEMS_A_LIST).map(({ id }) => id),
}))
const home = api.HomeResponse.fromObject({
  layout: { components: itemLists.map((_, index) => ({ kind: 1, index, id: `list-${index}` })) },
  contents: { itemLists, dataSet: { users: byId(users), items: byId(items) } },
})
// Not a Buffer: the app reads a plain array of bytes.
const bytes = new Uint8Array(api.HomeResponse.encode(home).finish())

function msPerCall(work: () => unknown) {
  const start = performance.now()
  for (let call = 0; call < CALLS_A_ROUND; call++) work()
  return (performance.now() - start) / CALLS_A_ROUND
}

/** Takes turns, so that a busy machine slows both alike. */
function compareSpeed(what: string, workOf: (Class: MessageClass) => () => unknown) {
  const ours = workOf(api.HomeResponse)
  const theirs = workOf(classAt(loadStaticCode(), 'api.HomeResponse'))
  const rounds = times(ROUNDS, () => ({ ours: msPerCall(ours), theirs: msPerCall(theirs) }))
  const ratio = median(rounds.map((round) => round.ours / round.theirs))
  const detail = `${median(rounds.map((round) => round.ours)).toFixed(2)} ms for ${bytes.length} bytes`
  report(`${what} a home page of ${ITEMS} items, time against static code`, ratio, { atMost: 1 }, detail)
}

compareSpeed('Decoding', (Class) => () => Class.decode(bytes))
compareSpeed('Encoding', (Class) => {
  const message = Class.decode(bytes)
  return () => Class.encode(message).finish()
})

function bytecodeSize(name: string, modules: string[]) {
  const folder = { darwin: 'osx', win32: 'win64' }[String(process.platform)] ?? 'linux64'
  const file = `output/schema/${name}`
  writeFileSync(`${file}.js`, modules.map((code) => `define(function () {\n${code}\n});`).join('\n'))
  const flags = ['-O', '-w', '-emit-binary', '-out', `${file}.hbc`, `${file}.js`]
  execFileSync(`node_modules/hermes-compiler/hermesc/${folder}-bin/hermesc`, flags)
  return statSync(`${file}.hbc`).size
}

/** The compiler takes no modules; returning the exports keeps it from dropping them as unused. */
function asScript(file: string) {
  const code = stripTypeScriptTypes(readFileSync(file, 'utf8'))
  const exported = [...code.matchAll(/^export (?:const|function) (\w+)/gm)].map(([, name]) => name)
  return `${code.replace(/^import .*$|^export /gm, '')}\nreturn [${exported}]`
}

const ourSize = bytecodeSize('ours', globSync('src/schema/{generated/*.js,runtime/*.ts}').map(asScript))
const theirSize = bytecodeSize('static', [readFileSync(staticCodeFile(), 'utf8')])
const sizes = `${Math.round(ourSize / 1024)} of ${Math.round(theirSize / 1024)} KB`
report('Schema as Hermes bytecode, size against static code', ourSize / theirSize, { atMost: 0.6 }, sizes)
