import type { Reader, Writer } from 'protobufjs/minimal.js'

export type PlainRecord = Record<string, unknown>

export interface Message {
  toJSON(): PlainRecord
}

/** What a constructor takes: any of the message's fields. Null and undefined leave a field absent. */
export type Fields<T> = { [Name in Exclude<keyof T, 'toJSON'>]?: T[Name] | null | undefined }

export interface PlainOptions {
  defaults?: boolean
  arrays?: boolean
  objects?: boolean
  oneofs?: boolean
  json?: boolean
  enums?: StringConstructor
  longs?: StringConstructor | NumberConstructor
  bytes?: StringConstructor | ArrayConstructor
}

export interface MessageClass<T extends Message = Message> {
  new (fields?: Fields<T> | null): T
  prototype: T
  encode(message: T, writer?: Writer): Writer
  decode(input: Reader | Uint8Array, length?: number): T
  fromObject(plain: unknown): T
  toObject(message: T, options?: PlainOptions): PlainRecord
}

/** Numbers by name and, not among the keys, names by number. */
export type Enum = Record<string, string | number>

export type Kind =
  'string' | 'bytes' | 'bool' | 'int32' | 'uint32' | 'int64' | 'uint64' | 'float' | 'double' | 'enum' | 'message'

interface FieldOf<K extends Kind> {
  name: string
  kind: K
  label?: 'list' | 'map'
  oneof?: string
}

/** `type` is a function so that a class can be set up without the types of its fields. */
export type Field =
  | FieldOf<Exclude<Kind, 'enum' | 'message'>>
  | (FieldOf<'enum'> & { type(): Enum })
  | (FieldOf<'message'> & { type(): MessageClass })
