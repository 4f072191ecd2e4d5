/*
 * Opens a page in the in-app browser and drops the result.
 */
import { openBrowserAsync } from 'expo-web-browser'

/**
 * Typed as `boolean`, so the compiler doesn't treat a caller's other branch as impossible.
 */
export const canEmbedPages: boolean = true

export async function openBrowser(url: string) {
  await openBrowserAsync(url)
}
