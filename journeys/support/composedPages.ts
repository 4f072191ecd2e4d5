/*
 * Finds headings and toasts, scrolls to what lies further down a page, and gives a journey access
 * to the answers behind Home.
 */
import { expect } from 'vitest'
import { testIDs } from '../../src/design/testIDs.ts'
import { api } from '../../src/schema/api.ts'
import type { App } from './app.ts'
import { changeAnswers } from './otherAnswers.ts'

export const heading = ({ page }: App, name: string) => page.getByRole('heading', { name, exact: true })
export const toasts = ({ page }: App) => page.getByTestId(testIDs.components.toast.ID)
export const eventsOf = async ({ control }: App, eventId: string) =>
  (await control.events({ eventId })).map(({ fields }) => fields)

export async function scrollUntil({ page }: App, isThere: () => Promise<boolean>) {
  // The wheel scrolls what lies under the pointer, so the pointer has to be over the page first.
  await page.mouse.move(195, 400)
  // The check comes before the scroll. A hit ends the poll with `true`; a miss scrolls by 500
  // pixels and yields no `true`, so the poll tries again.
  const step = async () => (await isThere()) || page.mouse.wheel(0, 500)
  await expect.poll(step, { timeout: 60_000, interval: 50 }).toBe(true)
}

export async function scrollTo(app: App, title: string) {
  await scrollUntil(app, () => heading(app, title).isVisible())
  // The heading may have come into view at the lower edge. This moves it to the top, with its
  // section below.
  await heading(app, title).evaluate((element) => element.scrollIntoView({ block: 'start' }))
}

/** Lets a journey read or change each page of Home on its way to the app. */
export const onHomePages = (app: App, visit: (page: api.HomeResponse) => void) =>
  changeAnswers(app, /\/v1\/home(\/recommended_items)?\?/, api.HomeResponse, visit)
