/*
 * Turns a refused copy, reported as false, into an error callers can catch.
 */
import { setStringAsync } from 'expo-clipboard'

export async function copyToClipboard(text: string) {
  if (!(await setStringAsync(text))) throw new Error('The clipboard refused the text')
}
