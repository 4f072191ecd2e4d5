import type { App } from './app.ts'

export const searchField = ({ page }: App) => page.getByRole('textbox', { name: 'Search for anything' })

/** Searches from the bar of the screen in front. */
export async function searchFor(app: App, keyword: string) {
  await searchField(app).fill(keyword)
  await searchField(app).press('Enter')
}
