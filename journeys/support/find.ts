/*
 * Finds buttons by their spoken name, which a string has to match whole.
 */
import type { App } from './app.ts'

export const button = ({ page }: App, name: string | RegExp) => page.getByRole('button', { name, exact: true })
