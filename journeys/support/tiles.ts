import type { Locator } from 'playwright-core'
import { expect } from 'vitest'
import { testIDs } from '../../src/design/testIDs.ts'
import type { App } from './app.ts'

export const topTab = ({ page }: App, name: string) => page.getByRole('tab', { name: new RegExp(`^${name}`) })

/** The rows of the grids with this test id. */
export const tilesOf = ({ page }: App, grid: string) =>
  page.getByTestId(testIDs.components.GridItemListRow(grid).ID ?? '')

/** The mounted tiles as they are read. A list reuses its rows, so their order in the page says nothing. */
export const tileNames = (list: Locator) =>
  list.getByRole('img', { name: /./ }).evaluateAll((photos) =>
    photos
      .map((photo) => ({ name: photo.getAttribute('alt') ?? '', box: photo.getBoundingClientRect() }))
      .sort((a, b) => a.box.top - b.box.top || a.box.left - b.box.left)
      .map(({ name }) => name),
  )

export const expectTiles = (list: Locator, names: string[]) => expect.poll(() => tileNames(list)).toEqual(names)
