/*
 * Fills fields by their labels, one after the other in the order of the entries, and finds radio
 * buttons, chosen or not.
 */
import type { App } from './app.ts'

export const field = ({ page }: App, label: string) => page.getByLabel(label, { exact: true }).last()

export async function fill(app: App, entries: Record<string, string>) {
  for (const [label, text] of Object.entries(entries)) await field(app, label).fill(text)
}

/**
 * The expiration is December two years ahead, so that the card has not expired: "1232" in 2030.
 */
export const fillCard = (app: App, number: string, code = '123') =>
  fill(app, { 'Card number': number, Expiration: `12${(new Date().getFullYear() + 2) % 100}`, 'Security code': code })

export const choice = ({ page }: App, name: string | RegExp) => page.getByRole('radio', { name })

export const chosen = ({ page }: App, name: string | RegExp) => page.getByRole('radio', { name, checked: true })
