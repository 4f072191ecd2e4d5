import { noop } from '@/util/values'
import { randomUUID } from './crypto'
import { createStandIn } from './stand-in/standIn'

const standIn = createStandIn('kount')

const Kount = {
  collect: () => standIn.ask('collect', undefined, { succeed: noop }),
  getSessionId: () => standIn.ask('getSessionId', undefined, { succeed: () => randomUUID(), refuse: () => '' }),
}

/** Opens a session of the fraud check. */
export async function getKountSessionId() {
  await Kount.collect()
  const sessionId = await Kount.getSessionId()
  if (!sessionId) throw new Error('Empty KountSessionId was returned')
  return sessionId
}
