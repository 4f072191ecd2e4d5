// The straight-line encoder and decoder of a message. In the code written here m is the message,
// w the writer, r the reader, k a map's key and v a value.
import type { Kind } from '../../src/schema/runtime/types.ts'
import type { FieldModel, MessageModel } from './model.ts'

type Value = Pick<FieldModel, 'kind' | 'typePath'>

const DELIMITED = 2
const WIRE_TYPES: Partial<Record<Kind, number>> = { string: 2, bytes: 2, message: 2, double: 1, float: 5 }
const ZERO_LITERALS: Partial<Record<Kind, string>> = {
  string: "''",
  bytes: 'new Uint8Array()',
  bool: 'false',
  message: 'null',
}

const wireTypeOf = (kind: Kind) => WIRE_TYPES[kind] ?? 0
const zeroOf = (kind: Kind) => ZERO_LITERALS[kind] ?? '0'
const isPackable = (kind: Kind) => wireTypeOf(kind) !== DELIMITED
const withTag = (number: number, wireType: number) => `w.uint32(${number * 8 + wireType})`

function write({ kind, typePath }: Value, writer: string, value: string) {
  if (kind === 'message') return `${typePath}.encode(${value}, ${writer}.fork()).ldelim()`
  if (kind === 'int64' || kind === 'uint64') return `writeInt64(${writer}, ${value})`
  return `${writer}.${kind === 'enum' ? 'int32' : kind}(${value})`
}

function read({ kind, typePath }: Value) {
  if (kind === 'message') return `${typePath}.decode(r, r.size())`
  if (kind === 'int64' || kind === 'uint64') return `readInt64(r, ${kind === 'uint64'})`
  if (kind === 'string') return 'readString(r)'
  if (kind === 'bytes') return 'readBytes(r)'
  return `r.${kind === 'enum' ? 'int32' : kind}()`
}

const writeTagged = (type: Value, number: number, value: string) =>
  write(type, withTag(number, wireTypeOf(type.kind)), value)

function encodeField(field: FieldModel) {
  const { name, number, kind, label, keyKind } = field
  const open = `${withTag(number, DELIMITED)}.fork()`
  if (keyKind) {
    const key = writeTagged({ kind: keyKind }, 1, 'k')
    const value = `if ((v = m.${name}[k]) != null) ${writeTagged(field, 2, 'v')}`
    return `if (m.${name}) for (const k of Object.keys(m.${name})) { ${open}; ${key}; ${value}; w.ldelim() }`
  }
  if (label === 'list') {
    const loop = 'for (let i = 0; i < v.length; i++)'
    if (!isPackable(kind)) return `if ((v = m.${name})) ${loop} ${writeTagged(field, number, 'v[i]')}`
    return `if ((v = m.${name}) && v.length) { ${open}; ${loop} ${write(field, 'w', 'v[i]')}; w.ldelim() }`
  }
  // Only a zero value can be inherited from the class, so only then is it worth asking whose it is.
  const isSet = `${kind === 'bytes' ? 'v.length' : 'v'} || own(m, '${name}')`
  return `if ((v = m.${name}) != null${kind === 'message' ? '' : ` && (${isSet})`}) ${writeTagged(field, number, 'v')}`
}

const overPart = (body: string) => `const end = narrow(r, r.size()); while (r.pos < r.len) ${body}; r.len = end`

function decodeField(field: FieldModel) {
  const { name, kind, label, keyKind } = field
  if (keyKind) {
    const key = `if (t >>> 3 === 1) k = ${read({ kind: keyKind })}`
    const entry = overPart(`{ const t = r.tag(); ${key}; else if (t >>> 3 === 2) v = ${read(field)}; else skip(r, t) }`)
    return `{ let k = ${zeroOf(keyKind)}, v = ${zeroOf(kind)}; ${entry}; if (k !== '__proto__') m.${name}[k] = v }`
  }
  if (!label) return `m.${name} = ${read(field)};`
  const append = `m.${name}.push(${read(field)})`
  return isPackable(kind) ? `if ((tag & 7) === ${DELIMITED}) { ${overPart(append)} } else ${append};` : `${append};`
}

export const encoder = ({ fields }: MessageModel) => `function (m, w = newWriter()) {
  let v
  ${fields.map(encodeField).join('\n  ')}
  return w
}`

export const decoder = ({ fields }: MessageModel, className: string) => `function (input, length) {
  const r = readerOf(input), outerEnd = narrow(r, length), m = new ${className}()
  while (r.pos < r.len) {
    const tag = r.tag()
    switch (tag >>> 3) {
      ${fields.map((field) => `case ${field.number}: ${decodeField(field)} break`).join('\n      ')}
      default: skip(r, tag)
    }
  }
  r.len = outerEnd
  return m
}`
