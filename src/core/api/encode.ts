/*
 * Turns a request message into the body to send, as JSON text or as Protobuf bytes. A failure on
 * either way comes out as that format's own error, with the original one kept in `cause`.
 */
import type { Message, MessageClass } from '@/schema/api'

class JSONEncodeError extends Error {
  override name = 'JSONEncodeError'

  constructor(cause: unknown) {
    super('Failed to encode request data as JSON payload', { cause })
  }
}

class ProtobufEncodeError extends Error {
  override name = 'ProtobufEncodeError'

  constructor(cause: unknown) {
    super('Failed to encode request data as Protobuf payload', { cause })
  }
}

export function encodeJSON(message: Message) {
  try {
    return JSON.stringify(message)
  } catch (error) {
    throw new JSONEncodeError(error)
  }
}

export function encodeProtobuf(message: Message) {
  try {
    // The message class is found through the prototype, so only instances made by a message class
    // work; a plain object leads to `Object`, which has no `encode`, and ends in a
    // ProtobufEncodeError.
    const messageClass: MessageClass = Object.getPrototypeOf(message).constructor
    // A copy: the writer's result is a view of a larger, shared buffer.
    return new Uint8Array(messageClass.encode(message).finish())
  } catch (error) {
    throw new ProtobufEncodeError(error)
  }
}
