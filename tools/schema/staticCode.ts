// The classes that protobufjs' own generator makes of the schema: a second opinion for tests and benchmarks.
import { execFileSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readFileSync, renameSync } from 'node:fs'
import { createRequire } from 'node:module'
import { resolve } from 'node:path'
import type { MessageClass } from '../../src/schema/api.ts'
import { PROTO_FILES } from './model.ts'

const FOLDER = resolve('output/schema')
// The same operations as ours and no others, in a root of its own.
const FLAGS =
  '-t static-module -w commonjs -r reference --keep-case --no-create --no-verify --no-delimited --no-typeurl --no-comments --no-beautify'

const require = createRequire(import.meta.url)

/** Made once for each state of the schema. */
export function staticCodeFile() {
  const hash = createHash('sha256').update(FLAGS)
  for (const file of PROTO_FILES) hash.update(readFileSync(file))
  const file = `${FOLDER}/static-${hash.digest('hex').slice(0, 12)}.cjs`
  if (existsSync(file)) return file
  mkdirSync(FOLDER, { recursive: true })
  const generator = require.resolve('protobufjs-cli/bin/pbjs')
  execFileSync(process.execPath, [generator, ...FLAGS.split(' '), '-o', `${file}.part`, ...PROTO_FILES])
  renameSync(`${file}.part`, file)
  return file
}

export const loadStaticCode = (): { api: object } => require(staticCodeFile())

export const classAt = (root: object, path: string) =>
  path.split('.').reduce<object>((scope, name) => Reflect.get(scope, name), root) as MessageClass
