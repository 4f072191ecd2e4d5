import { api, type MessageClass } from '../../src/schema/api.ts'
import { checksumOfShown } from '../../src/util/checksum.ts'
import type { Fault } from '../control/faults.ts'
import { type LoggedRequest, masked } from '../control/requestLog.ts'
import { type Caller, identify, whySessionEnded } from '../session/sessions.ts'
import { refusalFor } from './appWideRefusals.ts'
import type { Backend } from './backend.ts'
import { type Exchange, namesJson, readBody, send, sendJson } from './http.ts'
import { badInput, changedMeanwhile, notFound, notSignedIn, Refusal } from './refusal.ts'
import type { Call, Reply } from './routing.ts'
import { readSetting } from './settings.ts'

type Arrival = { token: string; caller: Caller | undefined; fault: Fault | undefined; logged: LoggedRequest }

export async function serveApi(backend: Backend, exchange: Exchange) {
  const body = await readBody(exchange).catch((error) => (error instanceof Refusal ? error : Promise.reject(error)))
  const token = exchange.request.headers.authorization?.replace(/^Bearer\s*/, '') ?? ''
  const caller = identify(backend.db, token)
  const logged = backend.log.add(exchange, token, caller?.userId)
  const fault = backend.faults.take(logged)

  if (fault?.kind === 'drop') return breakConnection(exchange, logged)
  if (fault?.kind === 'crash') {
    logged.status = 500
    return send(exchange, 500)
  }
  const reply = toReply(() => answer(backend, exchange, body, { token, caller, fault, logged }))
  if (fault?.kind === 'lose') return breakConnection(exchange, logged)
  if (fault) await backend.faults.holdBack(fault)

  const { status, messageClass } = reply
  const message = typeof reply.message === 'function' ? await reply.message() : reply.message
  if (namesJson(exchange.request.headers.accept)) sendJson(exchange, status, message)
  else send(exchange, status, messageClass.encode(message).finish(), { 'Content-Type': 'application/protobuf' })
  logged.status = status
}

function answer(backend: Backend, exchange: Exchange, body: Buffer | Refusal, arrival: Arrival) {
  const { token, caller, fault, logged } = arrival
  const { db } = backend
  const { method, path, segments, query, url } = exchange
  const shown = exchange.request.headers['if-match']
  if (body instanceof Refusal) return body
  const found = backend.findRoute(method, segments)
  const request = found?.route.requestClass && decode(exchange, found.route.requestClass, body)
  if (request) logged.body = masked(request)

  if (fault?.kind === 'refuse') return refusalFor(exchange, fault.code ?? 'UNKNOWN', fault.message)
  if (path !== '/v1/track') {
    if (readSetting(db, 'isInMaintenance')) return refusalFor(exchange, 'DOWN_FOR_MAINTENANCE')
    if (!caller && path !== '/v1/token') return refusalFor(exchange, 'FORCE_LOGOUT', whySessionEnded(db, token))
  }
  if (!found) return notFound(`There is no ${method} ${path}.`)

  const call: Call<string> = {
    db,
    url,
    query,
    params: found.params,
    userId: caller?.userId,
    sessionId: caller?.sessionId,
    requireUser() {
      if (caller?.userId === undefined) throw notSignedIn()
      return caller.userId
    },
    requireShown(current, message) {
      if (shown !== undefined && shown !== `"${checksumOfShown(current)}"`) throw changedMeanwhile(message)
    },
  }
  backend.runDue()
  return db.transaction(() => found.route.answer(call, request))
}

function decode({ request }: Exchange, requestClass: MessageClass, body: Buffer) {
  try {
    if (!namesJson(request.headers['content-type'])) return requestClass.decode(body)
    return requestClass.fromObject(JSON.parse(body.toString() || '{}'))
  } catch {
    throw badInput('The request could not be read.')
  }
}

function toReply(work: () => Reply | Refusal): Reply {
  const refuse = ({ status, body }: Refusal) => ({ status, message: body, messageClass: api.Error })
  try {
    const result = work()
    return result instanceof Refusal ? refuse(result) : result
  } catch (error) {
    if (error instanceof Refusal) return refuse(error)
    console.error(error)
    return refuse(new Refusal(500, 'UNKNOWN', 'Something went wrong on our side. Please try again.'))
  }
}

// Browsers silently send a request again when a kept connection just closes; after nonsense they give up.
function breakConnection({ request }: Exchange, logged: LoggedRequest) {
  logged.status = 0
  request.socket.end('broken connection\r\n\r\n')
}
