import type { ErrorCode } from '../frame/refusal.ts'
import { type LoggedRequest, matchesRequest, type RequestFilter } from './requestLog.ts'

export const FAULT_KINDS = {
  delay: 'Answer late',
  hold: 'Hold the answer until released',
  refuse: 'Refuse with a code',
  crash: '500 with an empty body',
  drop: 'Drop the connection',
  lose: 'Do the work, lose the answer',
  reverse: 'Answer two calls in reverse order',
}

export type Fault = RequestFilter & {
  kind: keyof typeof FAULT_KINDS
  /** How many calls it strikes; without it, all until the faults are cleared. */
  times?: number
  /** For "delay". */
  milliseconds?: number
  /** For "refuse". */
  code?: ErrorCode
  message?: string
}

export class Faults {
  armed: Fault[] = []
  #held = new Set<{ fault: Fault; release(): void }>()

  /** The first fault that strikes this request. Analytics and tokens are struck by a refusal only when named. */
  take(request: LoggedRequest) {
    const isSpared = (fault: Fault) =>
      fault.kind === 'refuse' && fault.path !== request.path && ['/v1/track', '/v1/token'].includes(request.path)
    const fault = this.armed.find((fault) => matchesRequest(fault, request) && !isSpared(fault))
    if (fault?.times !== undefined && --fault.times <= 0) this.armed = this.armed.filter((other) => other !== fault)
    return fault
  }

  /** Settles when the answer to a struck request may leave. */
  async holdBack(fault: Fault) {
    const earlier = [...this.#held].find((held) => held.fault === fault)
    // A moment apart, so that the two answers also arrive in this order.
    if (fault.kind === 'reverse' && earlier) setTimeout(earlier.release, 50)
    else if (fault.kind === 'reverse' || fault.kind === 'hold') await this.#hold(fault)
    else if (fault.kind === 'delay') await this.#hold(fault, fault.milliseconds ?? 1000)
  }

  releaseAnswers() {
    for (const { release } of this.#held) release()
  }

  clear() {
    this.armed = []
    this.releaseAnswers()
  }

  async #hold(fault: Fault, milliseconds?: number) {
    const { promise, resolve } = Promise.withResolvers<void>()
    const held = { fault, release: () => resolve() }
    const timer = milliseconds === undefined ? undefined : setTimeout(resolve, milliseconds)
    this.#held.add(held)
    await promise
    this.#held.delete(held)
    clearTimeout(timer)
  }
}
