import { Logger } from '@/util/logger'
import { withTimeout } from '@/util/withTimeout'

const TIMEOUT_MS = 2000

/** Every request waits for the probe, so one that fails or hangs is given up for the rest of the run. */
export function createDeviceProbe(header: string, ask: () => Promise<string | null>) {
  let isBroken = false
  return async () => {
    if (isBroken) return undefined
    try {
      return (await withTimeout(ask(), TIMEOUT_MS)) ?? undefined
    } catch (error) {
      if (!isBroken) Logger.warn(`Requests go without '${header}' from now on`, undefined, error)
      isBroken = true
      return undefined
    }
  }
}
