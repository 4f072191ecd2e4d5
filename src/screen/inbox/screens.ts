import type { ScreenEntry } from '@/core/navigation/screens'
import { InboxScreen } from './InboxScreen'

export const inboxScreens: ScreenEntry[] = [
  { name: 'Inbox', place: 'InboxTab', getComponent: () => InboxScreen, options: { headerShown: false } },
]
