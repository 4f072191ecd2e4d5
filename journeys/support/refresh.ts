import type { App } from './app.ts'

/** The browser's pull to refresh. Its button takes presses only once a scroll beyond the top or the focus has called it. */
export async function pull({ page }: Pick<App, 'page'>) {
  const refresh = page.getByRole('button', { name: 'Refresh', exact: true })
  await refresh.focus()
  await refresh.click()
}
