import { createStandIn } from './stand-in/standIn'

// A browser never tells whether anything took the address, so the other roads are the tester's.
const standIn = createStandIn('otherApps')

export const openInOtherApp = (url: string) =>
  standIn.ask('open', { url }, { succeed: () => void window.open(url, '_blank', 'noopener') })
