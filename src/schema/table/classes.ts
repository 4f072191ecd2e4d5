/*
 * Builds message classes and enums from a text table. The table is split into lines once, but a
 * line is parsed only when a getter installed by definePackage or defineMessage first runs setUp
 * for it. Nested types are offered in the same lazy way by membersFrom. Fields name their types by
 * line number, and typeAt finds them by walking from `api` through those same getters.
 */
import { type AnyClass, defineEnum, defineMessage, definePackage, type Members } from '../runtime/define.ts'
import type { PlainRecord } from '../runtime/types.ts'
import { assign, newWriter, readerOf } from '../runtime/wire.ts'
import { decodeInto, encodeFields } from './codec.ts'
import { parseEnum, parseFields, type TableField } from './format.ts'

const PATH_END = /[:=]/

function messageClass(fields: TableField[]) {
  const collections = fields.filter(({ label }) => label)
  const byNumber: TableField[] = []
  // Leaves holes for unused numbers; the decoder finds undefined there and skips the field.
  for (const field of fields) byNumber[field.number] = field

  function Message(this: PlainRecord, given?: PlainRecord | null) {
    // Comes before the given fields, which may replace these, and gives the decoder collections to
    // fill.
    for (const { name, label } of collections) this[name] = label === 'map' ? {} : []
    if (given) assign(this, given)
  }
  const Class = Message as unknown as AnyClass
  Class.encode = (message, writer = newWriter()) => encodeFields(message, fields, writer)
  Class.decode = (input, length) => decodeInto(new Class(), byNumber, readerOf(input), length)
  return Class
}

/** The package `api`, made from the table. A line is read when its type is first reached. */
export function packageOf(table: string) {
  const lines = table.split('\n')
  const paths = lines.map((line) => line.slice(0, line.search(PATH_END)))
  const typeAt = (line: number): unknown =>
    paths[line]?.split('.').reduce<object>((scope, name) => Reflect.get(scope, name), api)

  function membersFrom(firstLine: number, prefix: string) {
    const members: Members = {}
    // Relies on nested lines following their parent directly: the first path without the prefix
    // ends the loop.
    for (let line = firstLine, path = paths[line]; path?.startsWith(prefix); path = paths[++line]) {
      const name = path.slice(prefix.length)
      if (!name.includes('.')) members[name] = setUp.bind(null, line, path)
    }
    return members
  }

  function setUp(line: number, path: string) {
    const text = lines[line]?.slice(path.length) ?? ''
    if (text.startsWith('=')) return defineEnum(parseEnum(text.slice(1)))
    const fields = parseFields(text, typeAt)
    return defineMessage(messageClass(fields), `.api.${path}`, fields, membersFrom(line + 1, `${path}.`))
  }

  const api = definePackage(membersFrom(0, ''))
  return api
}
