import { decoder, encoder } from './codec.ts'
import type { FieldModel, MessageModel, TypeModel } from './model.ts'

function description({ name, kind, label, oneof, typePath }: FieldModel) {
  const members = JSON.stringify({ name, kind, label, oneof })
  return typePath ? `${members.slice(0, -1)}, type: () => ${typePath}}` : members
}

function messageClass(message: MessageModel) {
  // The sign keeps a class such as Error from hiding the language's own.
  const className = `$${message.name}`
  const collections = message.fields.filter(({ label }) => label)
  return `{
function ${className}(fields) {
  ${collections.map(({ name, label }) => `this.${name} = ${label === 'map' ? '{}' : '[]'}`).join('\n  ')}
  if (fields) assign(this, fields)
}
${className}.encode = ${encoder(message)}
${className}.decode = ${decoder(message, className)}
return defineMessage(${className}, '.${message.path}', [
  ${message.fields.map(description).join(',\n  ')}
]${message.nested.length > 0 ? `, ${members(message.nested)}` : ''})
}`
}

function members(types: TypeModel[]): string {
  const setUp = (type: TypeModel) =>
    'values' in type ? `defineEnum(${JSON.stringify(type.values)})` : messageClass(type)
  return `{\n${types.map((type) => `${type.name}: () => ${setUp(type)},\n`).join('')}}`
}

export const classesOf = (types: TypeModel[]) => `\
import { defineEnum, defineMessage, definePackage } from '../runtime/define.ts'
import * as wire from '../runtime/wire.ts'

const { assign, narrow, newWriter, own, readBytes, readerOf, readInt64, readString, skip, writeInt64 } = wire

export const api = definePackage(${members(types)})
`
