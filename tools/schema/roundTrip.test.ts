import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import type { Kind, PlainRecord } from '../../src/schema/runtime/types.ts'
import { type FieldModel, readSchema, type TypeModel } from './model.ts'
import { classAt, loadStaticCode } from './staticCode.ts'

const ROUNDS = 4
const MAX_DEPTH = 2

/** In the JSON form, on both sides of every limit that the codec treats apart. */
const SAMPLES: Partial<Record<Kind, unknown[]>> = {
  string: ['', 'a', 'Größe 👟', 'long '.repeat(40)],
  bytes: ['', 'AP8=', 'c2FtcGxl'],
  bool: [false, true],
  int32: [0, 1, 300, -1, 2 ** 31 - 1, -(2 ** 31)],
  uint32: [0, 128, 2 ** 32 - 1],
  int64: [0n, -1n, 2n ** 32n, 2n ** 49n - 1n, 2n ** 49n, 2n ** 53n + 1n, 2n ** 63n - 1n, -(2n ** 63n)].map(String),
  uint64: [0n, 300n, 2n ** 53n - 1n, 2n ** 64n - 1n].map(String),
  float: [0, 1.5, -0.25, 'Infinity'],
  double: [0, 10.1, -1e300, 'NaN'],
}

const withNested = (type: TypeModel): TypeModel[] => [
  type,
  ...('nested' in type ? type.nested.flatMap(withNested) : []),
]
const types = new Map(
  readSchema()
    .flatMap(withNested)
    .map((type) => [type.path, type]),
)

let seed = 1
function pick<T>(choices: T[]) {
  seed = (seed * 48_271) % 2_147_483_647
  return choices[seed % choices.length]
}

function randomValue({ kind, typePath = '' }: Pick<FieldModel, 'kind' | 'typePath'>, depth: number): unknown {
  const type = types.get(typePath)
  if (!type) return pick(SAMPLES[kind] ?? [])
  if ('values' in type) return pick([...Object.keys(type.values), 77_777])
  return depth < MAX_DEPTH ? randomMessage(type.fields, depth + 1, false) : {}
}

function randomMember(field: FieldModel, depth: number) {
  if (!field.label) return randomValue(field, depth)
  const values = Array.from({ length: pick([1, 3]) ?? 1 }, () => randomValue(field, depth))
  const { keyKind } = field
  return keyKind ? Object.fromEntries(values.map((value) => [randomValue({ kind: keyKind }, depth), value])) : values
}

function randomMessage(fields: FieldModel[], depth: number, isFull: boolean) {
  const plain: PlainRecord = {}
  const chosenMember = pick(fields.filter((field) => field.oneof))
  for (const field of fields) {
    if (field.oneof ? field === chosenMember : isFull || pick([true, false]))
      plain[field.name] = randomMember(field, depth)
  }
  return plain
}

const hexOf = (bytes: Uint8Array) => Buffer.from(bytes).toString('hex')

test('random messages of every class travel as they do through the static code of protobufjs', () => {
  const reference = loadStaticCode()
  for (const type of types.values()) {
    if ('values' in type) continue
    const Ours = classAt({ api }, type.path)
    const Theirs = classAt(reference, type.path)
    for (let round = 0; round < ROUNDS; round++) {
      const plain = randomMessage(type.fields, 0, round === 0)
      const bytes = Theirs.encode(Theirs.fromObject(plain)).finish()
      expect(hexOf(Ours.encode(Ours.fromObject(plain)).finish()), type.path).toBe(hexOf(bytes))
      expect(JSON.stringify(Ours.decode(bytes)), type.path).toBe(JSON.stringify(plain))
    }
  }
}, 90_000)
