export { api } from './generated/api.js'
export { forEachMessageClass } from './runtime/define.ts'
export type { Fields, Message, MessageClass } from './runtime/types.ts'
