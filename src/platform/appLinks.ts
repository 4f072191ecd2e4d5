import { Linking } from 'react-native'
import type { Subscription } from './stand-in/control'

export const appLinks = {
  /** The link that launched the app. */
  getInitialURL: async () => (await Linking.getInitialURL()) ?? undefined,

  onURL: (listener: (url: string) => void): Subscription => Linking.addEventListener('url', ({ url }) => listener(url)),
}
