import axe from 'axe-core'
import type { App } from './app.ts'

const PRESSABLE = `:is(button, a[href], input, textarea, [role="button"], [role="link"], [role="tab"], [role="radio"],
  [role="checkbox"], [role="switch"], [role="menuitem"])`

/** What axe-core finds critical in the page, and every pressable that stands inside another. */
export async function audit({ page }: App) {
  await page.evaluate(axe.source)
  const { violations } = await page.evaluate<axe.AxeResults>(
    `axe.run({ resultTypes: ['violations'], rules: { 'color-contrast': { enabled: false } } })`,
  )
  // axe-core passes over pressables inside links.
  const nested = await page
    .locator(`${PRESSABLE} ${PRESSABLE}:not([aria-hidden="true"], [aria-hidden="true"] *)`)
    .evaluateAll((found) => found.map((inner) => `nested: ${inner.ariaLabel ?? inner.textContent}`))
  return violations
    .filter(({ id, impact }) => impact === 'critical' || id === 'nested-interactive')
    .flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`))
    .concat(nested)
}
