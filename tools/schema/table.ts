// The table that the browser makes its classes from; src/schema/table/format.ts describes and reads it.
import type { Kind } from '../../src/schema/runtime/types.ts'
import { KINDS } from '../../src/schema/table/format.ts'
import { type FieldModel, type TypeModel, withNested } from './model.ts'

const letterOf = (kind: Kind) => Object.keys(KINDS).find((letter) => KINDS[letter] === kind)

function numbered(members: [text: string, number: number][], first: number) {
  const follows = (number: number, at: number) => number === (members[at - 1]?.[1] ?? first - 1) + 1
  return members.map(([text, number], at) => (follows(number, at) ? text : `${text}=${number}`)).join(' ')
}

export function tableOf(topLevel: TypeModel[]) {
  const types = topLevel.flatMap(withNested)
  const lineNumbers = new Map(types.map(({ path }, line) => [path, line]))

  function fieldText({ name, kind, label, keyKind, oneof, typePath = '' }: FieldModel) {
    const shape = keyKind ? `<${letterOf(keyKind)}>` : label ? '*' : ''
    return `${name}.${letterOf(kind)}${lineNumbers.get(typePath) ?? ''}${shape}${oneof ? `@${oneof}` : ''}`
  }

  function lineOf(type: TypeModel) {
    const path = type.path.slice('api.'.length)
    if ('values' in type) return `${path}=${numbered(Object.entries(type.values), 0)}`
    const fields = type.fields.map((field): [string, number] => [fieldText(field), field.number])
    return `${path}:${numbered(fields, 1)}`
  }

  return `export const TABLE: string = \`${types.map(lineOf).join('\n')}\`\n`
}
