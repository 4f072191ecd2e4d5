import { expect } from 'vitest'
import type { App } from './app.ts'
import { button } from './find.ts'
import { isRouteOpen } from './navigation.ts'
import { field } from './signIn.ts'

export const titleField = (app: App) => field(app, 'What are you selling?')
export const row = (app: App, title: string) => button(app, new RegExp(`^${title}[,:]`))

/** The footer's; the header has one of the same name. */
export const listButton = (app: App, name = 'List item') => button(app, name).last()

export async function setTitle(app: App, title: string) {
  await row(app, 'Title').click()
  await titleField(app).fill(title)
  await button(app, 'Done').click()
  await titleField(app).waitFor({ state: 'detached' })
}

/** Opens the row and takes one choice on each screen that follows. */
export async function choose(app: App, title: string, ...choices: (string | RegExp)[]) {
  await row(app, title).click()
  for (const choice of choices) await button(app, choice).first().click()
  await row(app, title).waitFor()
}

/** All that the regular form asks for but photos and a price. */
export async function describeItem(app: App, title: string) {
  await setTitle(app, title)
  await field(app, 'Description').fill('Pours well and has no chips at all.')
  await choose(app, 'Category', 'Home', 'Kitchen', 'Teapots')
  await choose(app, 'Condition', /^Good/)
}

/** Ben's first sample draft lacks only a description and a condition. */
export async function openRadioDraft(app: App) {
  await button(app, /saved drafts?$/).click()
  await button(app, /^Kitchen radio/).click()
  await field(app, 'Description').fill('Plays well and has no scratches.')
  await choose(app, 'Condition', /^Good/)
}

export const listingIsLive = ({ page }: App) => page.getByText('Your listing is live.').waitFor()

export const alertButton = ({ page }: App, name: string) =>
  page.getByRole('alertdialog').getByRole('button', { name, exact: true })

export const dialogButton = ({ page }: App, name: string) =>
  page.getByRole('dialog').getByRole('button', { name, exact: true })

export const expectFormClosed = (app: App) => expect.poll(() => isRouteOpen(app, 'ListingStack')).toBe(false)

/** For a user who has no address to ship from. */
export async function giveAddress({ control, backend }: App, email: string) {
  const { token } = await control.signIn(email)
  const place = { address1: '7 Elm Street', city: 'San Francisco', prefecture: 'CA', zipCode1: '94103' }
  await fetch(`${backend.origin}/v1/address/deliver`, {
    method: 'POST',
    headers: { Authorization: `Bearer ${token.accessToken}`, 'Content-Type': 'application/json' },
    body: JSON.stringify({ firstName: 'Nia', familyName: 'Cole', ...place }),
  })
}
