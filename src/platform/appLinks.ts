import { Linking } from 'react-native'
import type { Subscription } from './stand-in/control'

// Expo Go launches the app with the development server's address, which is no link of ours.
const isLink = (url?: string | null): url is string => !!url && !/^exps?:/.test(url)

export const appLinks = {
  /** The link that launched the app. */
  getInitialURL: () => Linking.getInitialURL().then((url) => (isLink(url) ? url : undefined)),

  onURL: (listener: (url: string) => void): Subscription =>
    Linking.addEventListener('url', ({ url }) => isLink(url) && listener(url)),
}
