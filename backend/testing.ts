import { afterEach, beforeEach } from 'vitest'
import { api, type Message, type MessageClass } from '../src/schema/api.ts'
import { createControlClient } from './control/controlClient.ts'
import { type RunningBackend, startBackend } from './server.ts'

type Sending = { token?: api.Token | null; body?: Message }

/** Gives each test of the file a fresh backend, and calls it over HTTP as the app does. */
export function withBackend() {
  let backend: RunningBackend
  beforeEach(async () => {
    backend = await startBackend()
  })
  afterEach(() => backend.close())

  async function send(signature: string, { token, body }: Sending = {}) {
    const [method, path] = signature.split(' ')
    const bytes = body && (body.constructor as MessageClass).encode(body).finish()
    const response = await fetch(backend.origin + path, {
      method,
      headers: { 'Content-Type': 'application/protobuf', Authorization: `Bearer ${token?.accessToken ?? ''}` },
      body: bytes && new Uint8Array(bytes),
    })
    return { status: response.status, bytes: new Uint8Array(await response.arrayBuffer()) }
  }

  return {
    get origin() {
      return backend.origin
    },
    get control() {
      return createControlClient(backend.origin)
    },

    /** The answer to a call such as "GET /v1/profile"; fails when it is refused. */
    async call<Answer extends Message>(signature: string, answerClass: MessageClass<Answer>, sending?: Sending) {
      const { status, bytes } = await send(signature, sending)
      if (status !== 200) throw new Error(`${signature}: ${status} ${JSON.stringify(api.Error.decode(bytes))}`)
      return answerClass.decode(bytes)
    },

    /** The status and the `Error` in its JSON form; fails when the call succeeds. */
    async refusal(signature: string, sending?: Sending) {
      const { status, bytes } = await send(signature, sending)
      if (status === 200) throw new Error(`${signature} was not refused`)
      return { status, ...api.Error.decode(bytes).toJSON() }
    },
  }
}
