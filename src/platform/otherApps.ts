import { Linking } from 'react-native'

/** Hands a text message, a mail or a page to the app that takes it. Fails when there is none. */
export async function openInOtherApp(url: string) {
  await Linking.openURL(url)
}
