import type { Subscription } from './stand-in/control'
import { onReturnToApp, readLocalFeed } from './stand-in/localFeed'
import { createStandIn } from './stand-in/standIn'

type FlagVariants = Record<string, number>

const standIn = createStandIn<{ changed: string[] }>('flags')

let known: FlagVariants = {}

const readFlags = () => readLocalFeed<FlagVariants>('/dev/flags')

export async function allFeatureFlags(): Promise<FlagVariants> {
  known = await standIn.ask('allFeatureFlags', undefined, { succeed: readFlags })
  return known
}

export function registerAllFlagsListener(listener: (changedNames: string[]) => void): Subscription {
  const notices = standIn.on('changed', listener)
  const returns = onReturnToApp(async () => {
    const flags = await readFlags()
    const changedNames = Object.keys({ ...known, ...flags }).filter((name) => flags[name] !== known[name])
    if (changedNames.length > 0) listener(changedNames)
  })
  return {
    remove() {
      notices.remove()
      returns.remove()
    },
  }
}
