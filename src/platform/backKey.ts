import { BackHandler } from 'react-native'
import type { Subscription } from './stand-in/control'

export const backKey = {
  /** The listener that came last hears the key, in place of all others. */
  onPress: (listener: () => void): Subscription =>
    BackHandler.addEventListener('hardwareBackPress', () => {
      listener()
      return true
    }),

  /** What the key does when nobody listens; false leaves the app. On a phone the navigation library sees to that. */
  setDefault(_goBack: () => boolean) {},
}
