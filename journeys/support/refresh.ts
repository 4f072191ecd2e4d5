import type { App } from './app.ts'

/** The browser's pull to refresh. Its button can be pressed only after a scroll beyond the top, or with the focus. */
export async function pull({ page }: Pick<App, 'page'>) {
  const refresh = page.getByRole('button', { name: 'Refresh', exact: true })
  await refresh.focus()
  await refresh.click()
}
