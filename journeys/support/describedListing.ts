/*
 * Opens a listing form that is already described, presses its button, and looks up the listed item
 * in the backend.
 */
import { CATEGORIES } from '../../backend/master/categories.ts'
import type { App } from './app.ts'
import { button } from './find.ts'
import { openRoute } from './navigation.ts'

/** Ben's new form, filled but for photos and a price. */
export async function openDescribedForm(app: App, name: string, kind: string) {
  // A name that no category has leaves `categoryId` undefined, and it then drops out when the
  // route's parameters travel as JSON.
  const categoryId = CATEGORIES.find((category) => category.name === kind)?.id
  const item = { name, categoryId, conditionId: 3, description: 'Kept with care and ready to go.' }
  await app.openAs('ben@example.com')
  await openRoute(app, 'ListingStack', { mode: 'new', source: { kind: 'prefilled', item } })
  await button(app, /^Label /).waitFor()
}

/**
 * The header has a button of the same name; the footer's comes last.
 */
export const pressList = (app: App) => button(app, 'List item').last().click()

export async function listedItem({ control }: App, name: string) {
  // Takes the first match, so a journey should give its item a name of its own.
  const [item] = await control.findItems({ seller: 'ben@example.com', keyword: name })
  if (!item) throw new Error(`${name} is not listed`)
  return item
}
