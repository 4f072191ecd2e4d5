import { noop } from '@/util/values'
import { createStandIn } from './stand-in/standIn'

const standIn = createStandIn('firebase')

export const logEvent = (name: string, params: Record<string, unknown>) =>
  standIn.ask('logEvent', { name, params }, { succeed: noop })

/** Measures a step as a performance trace. A trace that is lost never fails the step. */
export async function trace<Result>(name: string, step: () => Result | Promise<Result>): Promise<Result> {
  const start = performance.now()
  try {
    return await step()
  } finally {
    standIn.ask('trace', { name, milliseconds: performance.now() - start }, { succeed: noop }).catch(noop)
  }
}
