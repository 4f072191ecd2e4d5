/*
 * Turns the body of an HTTP answer into a schema message, reading a string as JSON and anything
 * else as protobuf. `decodeAs` ties `decode` to one message class, and `decodeOrLog` wraps a
 * decoder so that its failures are logged and then thrown on.
 */
import type { Message, MessageClass } from '@/schema/api'
import { Logger } from '@/util/logger'
import type { HttpResponse } from './http'

export type Decoder<T> = (response: HttpResponse) => T

class DecodeError extends Error {
  override name = 'DecodeError'
  readonly metadata: Record<string, unknown>

  constructor({ status, data }: HttpResponse, cause?: unknown) {
    super('Failed to decode the response', { cause })
    // Holds the status and length but not the body, whose contents would otherwise end up in the
    // log.
    this.metadata = { status, length: data.length }
  }
}

/** `strict` is for error bodies: almost any bytes decode as a message, so it also asks for a code or a text. */
export function decode<T extends Message>(
  messageClass: MessageClass<T>,
  response: HttpResponse,
  { strict = false } = {},
) {
  const { data } = response
  let message: T
  try {
    // An empty string is read as `{}` and gives a message without fields instead of a parse error.
    message = typeof data === 'string' ? messageClass.fromObject(JSON.parse(data || '{}')) : messageClass.decode(data)
  } catch (error) {
    throw new DecodeError(response, error)
  }
  // Tests whether a field is present, not its value, so a body that sets the code to 0 still
  // passes.
  if (strict && !Object.hasOwn(message, 'code') && !Object.hasOwn(message, 'message')) throw new DecodeError(response)
  return message
}

export const decodeAs =
  <T extends Message>(messageClass: MessageClass<T>): Decoder<T> =>
  (response) =>
    decode(messageClass, response)

export const decodeOrLog =
  <T>(decoder: Decoder<T>): Decoder<T> =>
  (response) => {
    try {
      return decoder(response)
    } catch (error) {
      if (error instanceof DecodeError) Logger.error(`${error.name}: ${error.message}`, error.metadata)
      else Logger.error('Unknown error occurred while decoding response', {}, error)
      throw error
    }
  }
