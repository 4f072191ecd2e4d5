import type { Locator } from 'playwright-core'
import type { App } from './app.ts'
import { callAs } from './checkout.ts'
import { button } from './find.ts'
import { expectRoute, openRoute } from './navigation.ts'

// The backend offers hours by this process's clock. In another zone than the phone's they would fall on other days.
process.env.TZ = 'America/Los_Angeles'

export const listLocally = ({ control }: App, seller: string, name: string) =>
  control.listItem({ seller, name, price: 12_000, isLocal: true })

export const checkOutLocally = (app: App, itemId: string, args: object = {}) =>
  openRoute(app, 'CheckoutStack', { type: 'buy-now', itemId, delivery: { kind: 'local' }, ...args })

export const PLACES = {
  paloAlto: { zipCode1: '94301', city: 'Palo Alto', prefecture: 'California' },
  anchorage: { zipCode1: '99501', city: 'Anchorage', prefecture: 'Alaska' },
  sanFrancisco: { zipCode1: '94110', city: 'San Francisco', prefecture: 'California' },
}

/** The new address becomes the default one. */
export const moveTo = (app: App, email: string, place: keyof typeof PLACES) =>
  callAs(app, email, 'POST /v1/address/deliver', {
    firstName: 'Sam',
    familyName: 'Rivers',
    address1: '7 Cedar Road',
    ...PLACES[place],
  })

export async function next(app: App, route: string) {
  // The step that is sliding out still has its button.
  await button(app, 'Next').last().click()
  await expectRoute(app, route)
}

export const timeChips = (app: App) => button(app, /\d\s[ap]m - \d+\s[ap]m$/)

export async function pressEach(choices: Locator, ...indexes: number[]) {
  for (const index of indexes) await choices.nth(index).click()
}
