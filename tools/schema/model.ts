import { globSync } from 'node:fs'
import protobuf from 'protobufjs'
import type { Kind } from '../../src/schema/runtime/types.ts'

export type TypeModel = MessageModel | EnumModel

interface EnumModel {
  name: string
  path: string
  values: Record<string, number>
}

export interface MessageModel {
  name: string
  /** As code reaches it: `api.Outer.Inner`. */
  path: string
  /** By rising number. */
  fields: FieldModel[]
  nested: TypeModel[]
}

export interface FieldModel {
  name: string
  number: number
  kind: Kind
  label?: 'list' | 'map'
  keyKind?: Kind
  oneof?: string
  /** Of the message or enum that the field holds. */
  typePath?: string
}

export const PROTO_FILES = globSync('src/schema/*.proto').sort()

const SCALARS: Kind[] = ['string', 'bytes', 'bool', 'int32', 'uint32', 'int64', 'uint64', 'float', 'double']

const pathOf = (type: protobuf.ReflectionObject) => type.fullName.slice(1)

function scalarKind(type: string, field: protobuf.Field) {
  const kind = SCALARS.find((scalar) => scalar === type)
  if (!kind) throw new Error(`${pathOf(field)}: the type ${type} is not supported`)
  return kind
}

function fieldModel(field: protobuf.Field): FieldModel {
  const { name, id, resolvedType, partOf } = field
  const namedKind = resolvedType instanceof protobuf.Enum ? 'enum' : 'message'
  return {
    name,
    number: id,
    kind: resolvedType ? namedKind : scalarKind(field.type, field),
    ...(field.repeated && { label: 'list' }),
    ...(field instanceof protobuf.MapField && { label: 'map', keyKind: scalarKind(field.keyType, field) }),
    ...(partOf && { oneof: partOf.name }),
    ...(resolvedType && { typePath: pathOf(resolvedType) }),
  }
}

function typeModel(type: protobuf.ReflectionObject): TypeModel {
  if (type instanceof protobuf.Enum) return { name: type.name, path: pathOf(type), values: type.values }
  if (!(type instanceof protobuf.Type)) throw new Error(`${pathOf(type)} is neither a message nor an enum`)
  const fields = type.fieldsArray.map(fieldModel).sort((a, b) => a.number - b.number)
  return { name: type.name, path: pathOf(type), fields, nested: type.nestedArray.map(typeModel) }
}

/** The top-level types of the package `api`. */
export function readSchema() {
  const root = new protobuf.Root().loadSync(PROTO_FILES, { keepCase: true })
  root.resolveAll()
  const api = root.lookup('api')
  if (!(api instanceof protobuf.Namespace)) throw new Error('The package api is missing')
  return api.nestedArray.map(typeModel)
}
