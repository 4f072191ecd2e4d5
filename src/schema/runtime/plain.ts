/*
 * Converts plain objects into message fields and back, guided by a list of field descriptions. On
 * the way in, fillFromPlain hands a member to memberFrom, which takes lists and maps apart and
 * passes single values to valueFrom. On the way out, toPlain starts from the requested defaults
 * and lays the present fields over them. Nested messages go through the fromObject and toObject of
 * their own class. An unusable scalar is dropped or becomes zero, while a wrong shape for a
 * message, list or map throws a TypeError.
 */
import protobuf from 'protobufjs/minimal.js'
import { toInt64 } from './int64.ts'
import type { Field, Kind, Message, PlainOptions, PlainRecord } from './types.ts'

const { base64 } = protobuf.util
const BASE64 = /^[A-Za-z0-9+/]*={0,2}$/

export const ZERO_VALUES: Record<Kind, unknown> = {
  string: '',
  bytes: new Uint8Array(),
  bool: false,
  int32: 0,
  uint32: 0,
  int64: 0,
  uint64: 0,
  float: 0,
  double: 0,
  enum: 0,
  message: null,
}

/**
 * Absent fields still read as zero through the prototype, so the value alone can't tell. A field
 * set to 0 is its own property and counts as present.
 */
export const isPresent = (message: PlainRecord, name: string) => Object.hasOwn(message, name) && message[name] != null

export const isRecord = (value: unknown): value is PlainRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

function mapValues(record: PlainRecord, convert: (value: unknown) => unknown) {
  const result: PlainRecord = {}
  // Assigning to `__proto__` would replace the prototype of the result instead of adding an entry.
  for (const key of Object.keys(record)) if (key !== '__proto__') result[key] = convert(record[key])
  return result
}

function bytesFrom(value: unknown) {
  if (Array.isArray(value) || value instanceof Uint8Array) return value
  if (typeof value !== 'string' || !BASE64.test(value)) return undefined
  // The pattern checks the characters but not the length, so a text such as "A" gets this far and
  // makes the decoder throw.
  try {
    // Padding makes the estimate too long: "AQI=" reserves 3 bytes, the decoder reports 2, and the
    // slice drops the rest.
    const bytes = new Uint8Array(Math.ceil(value.length * 0.75))
    return bytes.slice(0, base64.decode(value, bytes, 0))
  } catch {
    return undefined
  }
}

/** Undefined for a value that the field cannot hold. */
function valueFrom(value: unknown, field: Field, typeName: string) {
  switch (field.kind) {
    case 'string':
      return String(value)
    case 'bool':
      return Boolean(value)
    case 'int32':
      // Wraps to 32 bits, so 2147483648 becomes -2147483648, and a text that is no number becomes
      // 0.
      return Number(value) | 0
    case 'uint32':
      return Number(value) >>> 0
    case 'int64':
    case 'uint64':
      return toInt64(value, field.kind === 'uint64')
    case 'float':
    case 'double':
      return Number(value)
    case 'bytes':
      return bytesFrom(value)
    case 'enum': {
      // A number passes even if the enum has no name for it. An unknown name gives undefined, and
      // so does the text of a number, which finds a name instead of a number.
      const number = typeof value === 'string' ? field.type()[value] : value
      return typeof number === 'number' ? number : undefined
    }
    case 'message':
      // A map entry may have come over the wire without its value; a stored copy of it must load again.
      if (value === null && field.label === 'map') return null
      if (!isRecord(value)) throw new TypeError(`${typeName}.${field.name}: object expected`)
      return field.type().fromObject(value)
  }
}

function memberFrom(member: unknown, field: Field, typeName: string) {
  if (!field.label) return member == null ? undefined : valueFrom(member, field, typeName)
  if (!member) return undefined
  // An unusable entry turns into zero rather than vanishing, so the later entries of a list keep
  // their positions.
  const entryFrom = (entry: unknown) => valueFrom(entry, field, typeName) ?? ZERO_VALUES[field.kind]
  if (field.label === 'list' && Array.isArray(member)) return member.map(entryFrom)
  if (field.label === 'map' && isRecord(member)) return mapValues(member, entryFrom)
  throw new TypeError(`${typeName}.${field.name}: ${field.label === 'list' ? 'array' : 'object'} expected`)
}

export function fillFromPlain(message: PlainRecord, plain: PlainRecord, fields: Field[], typeName: string) {
  for (const field of fields) {
    // The zero values that another class's instance inherits are not present fields.
    const member = Object.hasOwn(plain, field.name) ? memberFrom(plain[field.name], field, typeName) : undefined
    if (member !== undefined) message[field.name] = member
  }
}

function plainValue(value: unknown, field: Field, options: PlainOptions) {
  if (value == null) return null
  switch (field.kind) {
    case 'int64':
    case 'uint64':
      // Text is exact for a bigint too, where Number below may round. A fraction assigned directly
      // to the field is cut: 2.5 gives "2".
      if (options.longs === String) return String(typeof value === 'number' ? Math.trunc(value) : value)
      return options.longs === Number ? Number(value) : value
    case 'float':
    case 'double':
      // JSON would turn NaN and the infinities into null. As texts they survive, and Number reads
      // them back.
      return options.json && !Number.isFinite(value) ? String(value) : value
    case 'bytes': {
      const bytes = value as Uint8Array
      if (options.bytes === String) return base64.encode(bytes, 0, bytes.length)
      return options.bytes === Array ? Array.from(bytes) : bytes
    }
    case 'enum':
      return options.enums === String && typeof value === 'number' ? (field.type()[value] ?? value) : value
    case 'message':
      return field.type().toObject(value as Message, options)
    default:
      return value
  }
}

function defaultsOf(fields: Field[], options: PlainOptions) {
  const plain: PlainRecord = {}
  const { defaults, arrays, objects } = options
  if (defaults || arrays) for (const { name, label } of fields) if (label === 'list') plain[name] = []
  if (defaults || objects) for (const { name, label } of fields) if (label === 'map') plain[name] = {}
  if (!defaults) return plain
  for (const field of fields) {
    // Members of a oneof get no default, since a zero there would look like the chosen member. The
    // others go through plainValue, so a 64-bit zero becomes "0" when texts are asked for.
    if (!field.label && !field.oneof) plain[field.name] = plainValue(ZERO_VALUES[field.kind], field, options)
  }
  return plain
}

export function toPlain(message: PlainRecord, fields: Field[], options: PlainOptions) {
  const plain = defaultsOf(fields, options)
  for (const field of fields) {
    if (!isPresent(message, field.name)) continue
    const member = message[field.name]
    const convert = (value: unknown) => plainValue(value, field, options)
    if (!field.label) plain[field.name] = convert(member)
    else if (Array.isArray(member) && member.length > 0) plain[field.name] = member.map(convert)
    else if (isRecord(member) && Object.keys(member).length > 0) plain[field.name] = mapValues(member, convert)
    if (field.oneof && options.oneofs) plain[field.oneof] = field.name
  }
  return plain
}
