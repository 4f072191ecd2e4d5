// What the generated constructors, encoders and decoders call.
import protobuf, { type Reader, type Writer } from 'protobufjs/minimal.js'
import { fitInt64, type Int64, toInt64 } from './int64.ts'
import type { PlainRecord } from './types.ts'

/** Seven varint bytes carry 49 bits: the most that always fit a number. */
const SMALL_VARINT_LIMIT = 2 ** 49

/** Longer texts are quicker through the platform's decoder. */
const SHORT_TEXT_LIMIT = 64
const codesByLength = Array.from({ length: SHORT_TEXT_LIMIT }, (_, length) => Array.from({ length }, () => 0))

export const own = Object.hasOwn

export function assign(message: PlainRecord, fields: PlainRecord) {
  for (const name of Object.keys(fields)) {
    const value = fields[name]
    if (value != null && name !== '__proto__') message[name] = value
  }
}

export const newWriter = () => protobuf.Writer.create()

export const readerOf = (input: Reader | Uint8Array) =>
  input instanceof protobuf.Reader ? input : protobuf.Reader.create(input)

/** Lets the reader end after `length` bytes. Returns the former end, for the caller to put back. */
export function narrow(reader: Reader, length: number | undefined) {
  const outerEnd = reader.len
  if (length === undefined) return outerEnd
  if (reader.pos + length > outerEnd)
    throw new RangeError(`index out of range: ${reader.pos} + ${length} > ${outerEnd}`)
  reader.len = reader.pos + length
  return outerEnd
}

export const skip = (reader: Reader, tag: number) => reader.skipType(tag & 7)

/** Short ASCII texts are most of an answer. The reader joins them from pieces; one call makes them faster. */
export function readString(reader: Reader) {
  const { buf, pos, len } = reader
  const codes = codesByLength[buf[pos] ?? 0]
  if (!codes || pos + codes.length >= len) return reader.string()
  for (let i = 0; i < codes.length; i++) {
    const code = buf[pos + 1 + i] ?? 0
    if (code > 127) return reader.string()
    codes[i] = code
  }
  reader.pos += 1 + codes.length
  return String.fromCharCode.apply(null, codes)
}

export const readBytes = (reader: Reader) => new Uint8Array(reader.bytes())

export function readInt64(reader: Reader, isUnsigned: boolean): Int64 {
  let value = 0
  for (let pos = reader.pos, factor = 1; pos < reader.len && factor < SMALL_VARINT_LIMIT; factor *= 128) {
    const byte = reader.buf[pos++] ?? 0
    value += (byte & 127) * factor
    if (byte < 128) {
      reader.pos = pos
      return value
    }
  }
  // The reader checks the value and moves past it. Its own result is exact only with the package long.
  const start = reader.pos
  reader.uint64()
  const bits = reader.buf.subarray(start, reader.pos).reduceRight((high, byte) => (high << 7n) | BigInt(byte & 127), 0n)
  return fitInt64(bits, isUnsigned)
}

/** The writer would write a bigint as 0, and a text exactly only with the package long. It takes the two halves. */
export function writeInt64(writer: Writer, value: Int64 | string) {
  if (typeof value === 'number') return writer.int64(value)
  const bits = BigInt(toInt64(value, true))
  return writer.int64({ low: Number(bits & 0xffffffffn), high: Number(bits >> 32n), unsigned: true })
}
