// A browser parses all the code it is sent, so it gets a table of the types in place of their straight-line code.
import { TABLE } from './generated/table.ts'
import { packageOf } from './table/classes.ts'

export { forEachMessageClass } from './runtime/define.ts'

export const api = packageOf(TABLE)
