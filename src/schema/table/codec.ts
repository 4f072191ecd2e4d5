// One encoder and decoder for all messages. They do what the code of tools/schema/codec.ts does for each.
import type { Reader, Writer } from 'protobufjs/minimal.js'
import type { Int64 } from '../runtime/int64.ts'
import { isPresent, ZERO_VALUES } from '../runtime/plain.ts'
import type { Kind, Message, PlainRecord } from '../runtime/types.ts'
import {
  DELIMITED,
  isPackable,
  narrow,
  readBytes,
  readInt64,
  readString,
  skip,
  wireTypeOf,
  writeInt64,
} from '../runtime/wire.ts'
import type { TableField } from './format.ts'

/** `kind` is the field's own, or that of its keys. */
function read(reader: Reader, kind: Kind, field: TableField) {
  switch (kind) {
    case 'string':
      return readString(reader)
    case 'message':
      // The size is read before decode starts, so the nested message begins right after its length
      // prefix.
      return field.kind === kind && field.type().decode(reader, reader.size())
    case 'enum':
      return reader.int32()
    case 'int64':
    case 'uint64':
      return readInt64(reader, kind === 'uint64')
    case 'bytes':
      return readBytes(reader)
    default:
      return reader[kind]()
  }
}

function readEntry(map: PlainRecord, reader: Reader, keyKind: Kind, field: TableField) {
  // An entry may lack its key or its value. These zeros then stand in: "" for a missing text key,
  // null for a missing message.
  let key = ZERO_VALUES[keyKind]
  let value = ZERO_VALUES[field.kind]
  const outerEnd = narrow(reader, reader.size())
  while (reader.pos < reader.len) {
    const tag = reader.tag()
    if (tag >>> 3 === 1) key = read(reader, keyKind, field)
    else if (tag >>> 3 === 2) value = read(reader, field.kind, field)
    else skip(reader, tag)
  }
  // Without the former end, the enclosing message would stop after this entry.
  reader.len = outerEnd
  if (key !== '__proto__') map[String(key)] = value
}

function readListPart(list: unknown[], reader: Reader, tag: number, field: TableField) {
  const { kind } = field
  // A list may mix both forms. For field 2, `10 01 12 01 02` gives the single value 1 and then a
  // packed run holding 2.
  if ((tag & 7) !== DELIMITED || !isPackable(kind)) {
    list.push(read(reader, kind, field))
    return
  }
  // The narrower end makes a value that overruns its run fail instead of taking bytes from the
  // next field.
  const outerEnd = narrow(reader, reader.size())
  while (reader.pos < reader.len) list.push(read(reader, kind, field))
  reader.len = outerEnd
}

export function decodeInto(
  message: Message & PlainRecord,
  byNumber: TableField[],
  reader: Reader,
  length: number | undefined,
) {
  const outerEnd = narrow(reader, length)
  while (reader.pos < reader.len) {
    const tag = reader.tag()
    // A tag holds the field number above three bits of wire type: 0x12 is 18, so number 2 and type
    // 2. A repeated single field is overwritten, nested messages included; they are not merged.
    const field = byNumber[tag >>> 3]
    if (!field) skip(reader, tag)
    else if (!field.label) message[field.name] = read(reader, field.kind, field)
    else if (field.keyKind) readEntry(message[field.name] as PlainRecord, reader, field.keyKind, field)
    else readListPart(message[field.name] as unknown[], reader, tag, field)
  }
  reader.len = outerEnd
  return message
}

function write(writer: Writer, kind: Kind, field: TableField, value: unknown) {
  switch (kind) {
    case 'message':
      return (
        field.kind === kind &&
        field
          .type()
          .encode(value as Message, writer.fork())
          .ldelim()
      )
    case 'int64':
    case 'uint64':
      // Map keys arrive here as texts, despite the cast, and writeInt64 takes those as well.
      return writeInt64(writer, value as Int64)
    default:
      return writer[kind === 'enum' ? 'int32' : kind](value as never)
  }
}

/**
 * Number 16 with wire type 0 gives 128, which is written as the two bytes `80 01`.
 */
const writeTagged = (writer: Writer, number: number, kind: Kind, field: TableField, value: unknown) =>
  write(writer.uint32(number * 8 + wireTypeOf(kind)), kind, field, value)

/**
 * The caller must end this with ldelim, which puts the length in front of what was written since
 * the fork.
 */
const open = (writer: Writer, { number }: TableField) => writer.uint32(number * 8 + DELIMITED).fork()

function writeMap(writer: Writer, keyKind: Kind, field: TableField, map: object) {
  for (const [key, value] of Object.entries(map)) {
    writeTagged(open(writer, field), 1, keyKind, field, key)
    // A null value leaves an entry with its key alone: { a: null } in field 2 is `12 03 0a 01 61`.
    if (value != null) writeTagged(writer, 2, field.kind, field, value)
    writer.ldelim()
  }
}

function writeList(writer: Writer, field: TableField, list: unknown[]) {
  const { number, kind } = field
  if (!isPackable(kind)) {
    for (const value of list) writeTagged(writer, number, kind, field, value)
  } else if (list.length > 0) {
    open(writer, field)
    for (const value of list) write(writer, kind, field, value)
    writer.ldelim()
  }
}

export function encodeFields(message: PlainRecord, fields: TableField[], writer: Writer) {
  for (const field of fields) {
    // Presence decides, not the value: a bool set to false in field 1 is written as `08 00`.
    if (!isPresent(message, field.name)) continue
    const member = message[field.name]
    if (!field.label) writeTagged(writer, field.number, field.kind, field, member)
    else if (field.keyKind) writeMap(writer, field.keyKind, field, member as object)
    else writeList(writer, field, member as unknown[])
  }
  return writer
}
