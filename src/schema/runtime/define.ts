// Puts together what the generator writes. Every type is set up when it is first reached.
import protobuf from 'protobufjs/minimal.js'
import { fillFromPlain, isPresent, isRecord, toPlain, ZERO_VALUES } from './plain.ts'
import type { Enum, Field, Message, MessageClass, PlainOptions, PlainRecord } from './types.ts'

type AnyClass = MessageClass<Message & PlainRecord>
type Members = Record<string, () => AnyClass | Enum>
type Visitor = (messageClass: MessageClass) => void

const JSON_FORM: PlainOptions = { enums: String, longs: String, bytes: String, json: true }

const topLevelClasses: MessageClass[] = []
const visitors: Visitor[] = []

/** Visits the top-level message classes without setting any up: those in use now, the others at their first use. */
export function forEachMessageClass(visit: Visitor) {
  visitors.push(visit)
  for (const messageClass of topLevelClasses) visit(messageClass)
}

function addLazily(scope: object, members: Members, onSetUp?: (member: AnyClass | Enum) => void) {
  for (const [name, setUp] of Object.entries(members)) {
    Object.defineProperty(scope, name, {
      configurable: true,
      enumerable: true,
      get() {
        const value = setUp()
        Object.defineProperty(scope, name, { value })
        onSetUp?.(value)
        return value
      },
    })
  }
}

function addOneof(prototype: object, selector: string, names: string[]) {
  const keepOnly = (message: PlainRecord, kept: string) => {
    for (const name of names) if (name !== kept) delete message[name]
  }
  Object.defineProperty(prototype, selector, {
    get() {
      return names.find((name) => isPresent(this, name))
    },
    set(name) {
      keepOnly(this, name)
    },
  })
  for (const name of names) {
    const zero = Reflect.get(prototype, name)
    Object.defineProperty(prototype, name, {
      get: () => zero,
      set(value) {
        if (value == null) return
        keepOnly(this, name)
        Object.defineProperty(this, name, { value, configurable: true, enumerable: true, writable: true })
      },
    })
  }
}

export function definePackage(members: Members) {
  // Without a prototype the object is a plain table. On one with a fixed layout, replacing each of its hundreds of
  // getters by a value would rebuild that layout.
  const api: object = Object.create(null)
  addLazily(api, members, (member) => {
    if (typeof member !== 'function') return
    topLevelClasses.push(member)
    for (const visit of visitors) visit(member)
  })
  Object.assign(protobuf.roots, { default: Object.assign(protobuf.roots.default ?? {}, { api }) })
  return api
}

export function defineEnum(numbers: Record<string, number>): Enum {
  for (const [name, number] of Object.entries(numbers)) Object.defineProperty(numbers, number, { value: name })
  return numbers
}

/** Completes a class that has its constructor, `encode` and `decode`. */
export function defineMessage(Class: AnyClass, typeName: string, fields: Field[], members: Members = {}) {
  const { prototype } = Class
  const oneofs = new Map<string, string[]>()
  for (const { name, kind, label, oneof } of fields) {
    if (!label) Object.defineProperty(prototype, name, { value: ZERO_VALUES[kind], configurable: true, writable: true })
    if (oneof) oneofs.set(oneof, [...(oneofs.get(oneof) ?? []), name])
  }
  for (const [selector, names] of oneofs) addOneof(prototype, selector, names)

  Class.fromObject = (plain) => {
    if (plain instanceof Class) return plain
    const message = new Class()
    if (isRecord(plain)) fillFromPlain(message, plain, fields, typeName)
    return message
  }
  Class.toObject = (message, options) => toPlain(message, fields, options ?? {})
  Object.defineProperty(prototype, 'toJSON', {
    value() {
      return toPlain(this, fields, JSON_FORM)
    },
  })
  addLazily(Class, members)
  return Class
}
