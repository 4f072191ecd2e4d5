import type { App } from './app.ts'

/** As on a phone that has already been asked once to save a search. Call it before the app is opened. */
export const skipSavePrompt = ({ page }: App) => page.addInitScript("localStorage.savedSearchPromptViewed = 'true'")
