import { UserCancelledError } from '@/util/errors'
import { type CallName, listen, record, type Subscription, settingOf } from './control'

export class StandInError extends Error {
  override name = 'StandInError'
}

type Roads<Answer> = {
  succeed: () => Answer | Promise<Answer>
  /** Without one, a refusal is an error. */
  refuse?: () => Answer | Promise<Answer>
  /** Without one, a cancellation is a `UserCancelledError`. */
  cancel?: () => Answer | Promise<Answer>
}

/**
 * Plays an outside service: each call is recorded and takes the road that a tester has set for it.
 * `given` is shown to testers, so it never holds a secret.
 */
export function createStandIn<Events = Record<never, never>>(service: string) {
  function begin(method: string, given: unknown) {
    const call: CallName = `${service}.${method}`
    const setting = settingOf(call)
    record(call, given, typeof setting === 'string' ? setting : 'succeed')
    if (setting === 'fail') throw new StandInError(`${call} failed`)
    return setting
  }

  return {
    /** A call without an answer. */
    tell(method: string, given?: unknown) {
      begin(method, given)
    },

    async ask<Answer>(method: string, given: unknown, roads: Roads<Answer>): Promise<Answer> {
      const setting = begin(method, given)
      // The tester vouches for the form of an answer, as the real service would.
      if (typeof setting === 'object') return setting.answer as Answer
      if (setting === 'hang') return new Promise<never>(() => {})
      const road = roads[setting]
      if (road) return road()
      throw setting === 'cancel' ? new UserCancelledError() : new StandInError(`${service}.${method} was refused`)
    },

    on<Name extends keyof Events & string>(event: Name, listener: (payload: Events[Name]) => void): Subscription {
      return listen(`${service}.${event}`, (payload) => listener(payload as Events[Name]))
    },
  }
}
