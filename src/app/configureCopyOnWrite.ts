import { immerable } from 'immer'
import { forEachMessageClass } from '@/schema/api'

/** Lets reducers change fields of held messages. Nested classes stay unmarked: replace their instances whole. */
export function configureCopyOnWrite() {
  forEachMessageClass((messageClass) => Object.assign(messageClass, { [immerable]: true }))
}
