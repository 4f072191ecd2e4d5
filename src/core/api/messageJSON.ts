/*
 * Converts schema messages to JSON text and back; fromJSONString throws on malformed text.
 */
import type { Message, MessageClass } from '@/schema/api'

export const toJSONString = (message: Message) => JSON.stringify(message)

export const fromJSONString = <T extends Message>(text: string, messageClass: MessageClass<T>) =>
  messageClass.fromObject(JSON.parse(text))
