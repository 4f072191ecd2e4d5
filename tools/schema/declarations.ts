import type { Kind } from '../../src/schema/runtime/types.ts'
import type { FieldModel, MessageModel, TypeModel } from './model.ts'

const SCALAR_TYPES: Partial<Record<Kind, string>> = { string: 'string', bytes: 'Uint8Array', bool: 'boolean' }

function typeOf({ kind, label, typePath }: FieldModel) {
  const type = typePath ?? SCALAR_TYPES[kind] ?? 'number'
  if (label === 'list') return `${type}[]`
  const value = kind === 'message' ? `${type} | null` : type
  return label === 'map' ? `{ [key: string]: ${value} }` : value
}

function selectors({ fields }: MessageModel) {
  const oneofs = Map.groupBy(fields, (field) => field.oneof)
  oneofs.delete(undefined)
  return [...oneofs].map(([name, members]) => `${name}: ${members.map((m) => `'${m.name}' | `).join('')}undefined`)
}

function declaration(type: TypeModel): string {
  if ('values' in type) {
    const values = Object.entries(type.values).map(([name, number]) => `${name} = ${number}`)
    return `enum ${type.name} { ${values.join(', ')} }`
  }
  const { name, path, fields, nested } = type
  const own = `class ${name} {
  constructor(fields?: $.Fields<${path}> | null)
  ${[...fields.map((field) => `${field.name}: ${typeOf(field)}`), ...selectors(type)].join('\n  ')}
  toJSON(): $.PlainRecord
  static encode(message: ${path}, writer?: $Writer): $Writer
  static decode(input: $Reader | Uint8Array, length?: number): ${path}
  static fromObject(plain: unknown): ${path}
  static toObject(message: ${path}, options?: $.PlainOptions): $.PlainRecord
}`
  return nested.length > 0 ? `${own}\nnamespace ${name} {\n${nested.map(declaration).join('\n')}\n}` : own
}

export const declarationsOf = (types: TypeModel[]) => `\
import type { Reader as $Reader, Writer as $Writer } from 'protobufjs/minimal.js'
import type * as $ from '../runtime/types.ts'

export declare namespace api {
${types.map(declaration).join('\n')}
}
`
