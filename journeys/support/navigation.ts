import { expect } from 'vitest'
import type { App } from './app.ts'

type Route = { name: string; params?: object }

export const currentRoute = ({ page }: App) =>
  page.evaluate<Route | undefined>('JSON.parse(JSON.stringify(globalThis.currentRoute?.() ?? null)) ?? undefined')

export const expectRoute = (app: App, name: string, params?: object) =>
  expect.poll(() => currentRoute(app), { timeout: 20_000 }).toMatchObject({ name, ...(params && { params }) })

/** Opens a route without walking to it. The parameters travel as JSON. */
export async function openRoute({ page }: App, name: string, params?: object) {
  await page.waitForFunction('globalThis.currentRoute?.()')
  await page.evaluate(`openRoute(${JSON.stringify(name)}, ${JSON.stringify(params)})`)
}

export const bottomTab = ({ page }: App, name: 'Home' | 'Likes' | 'Sell' | 'Inbox' | 'Profile') =>
  page.getByRole('tab', { name: new RegExp(`^${name}, tab`) })

export const goBack = ({ page }: App) => page.getByRole('button', { name: 'Go back' }).click()

/** For routes that hold a navigator, where the current route is one of their screens. */
export const isRouteOpen = ({ page }: App, name: string) =>
  page.evaluate<boolean | undefined>(`globalThis.isRouteOpen?.(${JSON.stringify(name)})`)

export const expectRouteOpen = (app: App, name: string) => expect.poll(() => isRouteOpen(app, name)).toBe(true)

/** A modal and a sheet that need no user, for journeys about what they cover. */
export const COVERS = ['WebStack', 'SavedSearchesSortBottomSheet'] as const

export async function openCover(app: App, name: (typeof COVERS)[number]) {
  await openRoute(app, name, name === 'WebStack' ? { url: `${app.backend.origin}/help/` } : {})
  await expectRouteOpen(app, name)
}

/** The phone's back key, for which the browser's back button stands. */
export const pressBackKey = ({ page }: App) =>
  page.evaluate(
    () =>
      new Promise<void>((resolve) => {
        addEventListener('popstate', ({ state }) => state && resolve())
        history.back()
      }),
  )
