import type { Fields, Message, MessageClass } from '../../src/schema/api.ts'
import type { Backend } from './backend.ts'
import type { Database } from './database.ts'
import { Refusal } from './refusal.ts'

/** Who looks at the data, and from where. */
export type Viewer = {
  db: Database
  /** Undefined while nobody is signed in. */
  userId: number | undefined
  url(path: string): string
}

export type Call<Param extends string = never> = Viewer & {
  params: Record<Param, string>
  query: URLSearchParams
  sessionId: string | undefined
  /** The caller's id; refuses the call when nobody is signed in. */
  requireUser(): number
  /** Refuses when the caller's `If-Match` names other fields than these. Without that header nothing is compared. */
  requireShown(current: object, message: string): void
}

export type Reply = { status: number; message: Message | (() => Promise<Message>); messageClass: MessageClass }

export type Route = {
  signature: string
  requestClass?: MessageClass
  answer(call: Call<string>, request: Message | undefined): Reply | Refusal
}

type ControlContext = Backend & Viewer & { query: URLSearchParams }
export type Control = { signature: string; run(context: ControlContext, input: unknown): unknown }

/** What one folder brings to the backend. */
export type Feature = {
  tables?: string
  seed?(db: Database): void
  /** Does what has fallen due with time. It runs before every request, so it must be quick when nothing has. */
  due?(db: Database): void
  routes?: Route[]
  controls?: Control[]
}

type Answer<Response> = NoInfer<Fields<Response>> | Refusal
type Signature = `${'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'} /v1/${string}`
type ParamsOf<Path> = Path extends `${string}{${infer Name}}${infer Rest}` ? Name | ParamsOf<Rest> : never

/** An endpoint without a request body. The handler runs in one transaction and answers the response's fields. */
export function route<Path extends Signature, Response extends Message>(
  signature: Path,
  responseClass: MessageClass<Response>,
  handle: (call: Call<ParamsOf<Path>>) => Answer<Response>,
): Route {
  return { signature, answer: (call) => toReply(responseClass, handle(call)) }
}

/** An endpoint with a request body. */
export function routeWithBody<Path extends Signature, Request extends Message, Response extends Message>(
  signature: Path,
  requestClass: MessageClass<Request>,
  responseClass: MessageClass<Response>,
  handle: (call: Call<ParamsOf<Path>>, request: Request) => Answer<Response>,
): Route {
  return { signature, requestClass, answer: (call, request: Request) => toReply(responseClass, handle(call, request)) }
}

/** For an answer that takes waiting: the handler reads in its transaction, and what it returns runs after that. */
export function slowRoute<Path extends Signature, Response extends Message>(
  signature: Path,
  messageClass: MessageClass<Response>,
  handle: (call: Call<ParamsOf<Path>>) => () => Promise<Fields<Response>>,
): Route {
  return {
    signature,
    answer(call) {
      const finish = handle(call)
      return { status: 200, messageClass, message: async () => new messageClass(await finish()) }
    },
  }
}

/** A tester's action (POST), or what one of the app's stand-ins reads (GET); JSON both ways. */
export function control<Input, Output>(
  signature: `${'GET' | 'POST'} /dev/${string}`,
  run: (context: ControlContext, input: Input) => Output,
) {
  return { signature, run }
}

function toReply<Response extends Message>(messageClass: MessageClass<Response>, result: Answer<Response>) {
  return result instanceof Refusal ? result : { status: 200, message: new messageClass(result), messageClass }
}

const isParam = (part: string) => part.startsWith('{')

export function createRouter(routes: Route[]) {
  const shapes = routes.map(({ signature }) => signature.replace(/\{\w+\}/g, '{}'))
  const repeated = shapes.find((shape, index) => shapes.indexOf(shape) !== index)
  if (repeated) throw new Error(`Two routes answer ${repeated}`)

  // A word wins over a parameter: "/users/self" over "/users/{id}".
  const table = routes
    .map((route) => ({ route, parts: route.signature.split(/ ?\//) }))
    .sort((a, b) => a.parts.filter(isParam).length - b.parts.filter(isParam).length)

  return (method: string, segments: string[]) => {
    const asked = [method, ...segments]
    const found = table.find(
      ({ parts }) => parts.length === asked.length && parts.every((part, at) => isParam(part) || part === asked[at]),
    )
    if (!found) return undefined
    const params = found.parts.flatMap((part, at) => (isParam(part) ? [[part.slice(1, -1), asked[at]]] : []))
    return { route: found.route, params: Object.fromEntries(params) }
  }
}
