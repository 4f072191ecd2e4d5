// The table has a line for each type, nested ones after their parent: the path, ":" for a message or "=" for an enum,
// and the members. A number is written only where it doesn't follow the one before.
//
//   Cart:id.s entries.m7* counts.i<s> note.s@extra=9    m7: the message of line 7; *: a list; <s>: a map by text
//   Cart.Status=UNKNOWN OPEN CLOSED=5
import type { Field, Kind } from '../runtime/types.ts'

export type TableField = Field & { number: number; keyKind?: Kind }

export const KINDS: Record<string, Kind> = {
  s: 'string',
  y: 'bytes',
  b: 'bool',
  i: 'int32',
  u: 'uint32',
  I: 'int64',
  U: 'uint64',
  f: 'float',
  d: 'double',
  e: 'enum',
  m: 'message',
}

const FIELD = /(\w+)\.(\w)(\d*)(\*)?(?:<(\w)>)?(?:@(\w+))?(?:=(\d+))?/g
const ENUM_VALUE = /(\w+)(?:=(-?\d+))?/g

/** `typeAt` gives the type of a line; it is asked when a field's type is first needed. */
export function parseFields<Type>(members: string, typeAt: (line: number) => Type) {
  const fields = []
  let number = 0
  for (let match = FIELD.exec(members); match; match = FIELD.exec(members)) {
    const line = Number(match[3])
    let type: Type | undefined
    number = match[7] ? Number(match[7]) : number + 1
    fields.push({
      name: match[1],
      number,
      kind: KINDS[match[2] ?? ''],
      label: match[4] ? 'list' : match[5] && 'map',
      keyKind: match[5] && KINDS[match[5]],
      oneof: match[6],
      type: () => (type ??= typeAt(line)),
    })
  }
  return fields as TableField[]
}

export function parseEnum(members: string) {
  const numbers: Record<string, number> = {}
  let number = -1
  for (let match = ENUM_VALUE.exec(members); match; match = ENUM_VALUE.exec(members)) {
    number = match[2] ? Number(match[2]) : number + 1
    numbers[match[1] ?? ''] = number
  }
  return numbers
}
