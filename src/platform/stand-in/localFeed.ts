import { AppState } from 'react-native'
import { noop } from '@/util/values'
import { withTimeout } from '@/util/withTimeout'
import { localBackendOrigin } from '../localBackend'
import type { Subscription } from './control'

const TIMEOUT_MS = 20_000

export async function readLocalFeed<Content>(path: string): Promise<Content> {
  const response = await withTimeout(fetch(localBackendOrigin() + path), TIMEOUT_MS)
  if (!response.ok) throw new Error(`${path} answered ${response.status}`)
  return response.json()
}

/** The local backend can't call the app, so a stand-in looks for news whenever the user returns. */
export function onReturnToApp(look: () => Promise<unknown>): Subscription {
  // Nobody asked for this look, and the next return tries again.
  const subscription = AppState.addEventListener('change', (state) => state === 'active' && look().catch(noop))
  return { remove: () => subscription?.remove() }
}
