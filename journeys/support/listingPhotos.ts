import sharp from 'sharp'
import { expect } from 'vitest'
import type { App } from './app.ts'
import { button } from './find.ts'

type PhotoFile = { name: string; mimeType: string; buffer: Buffer }

/** A picture of one color, such as "red". */
export async function photoFile(color: string, width = 400, height = 300): Promise<PhotoFile> {
  const picture = sharp({ create: { width, height, channels: 3, background: color } })
  return { name: `${color}.jpg`, mimeType: 'image/jpeg', buffer: await picture.jpeg().toBuffer() }
}

/** In the open camera, whether it was allowed or not. */
export async function chooseFromLibrary(app: App, files: PhotoFile[]) {
  const chooser = app.page.waitForEvent('filechooser')
  await button(app, /^(Library|Choose from library)$/).click()
  await (await chooser).setFiles(files)
}

export const photoCells = ({ page }: App) => page.getByRole('button', { name: /^Photo \d+$/ })

export const addPhotoCell = (app: App) => button(app, /^Add (up to 12 )?photos$/)

export async function expectUploaded(app: App, count: number) {
  const busyStates = () => photoCells(app).evaluateAll((cells) => cells.map((cell) => cell.ariaBusy === 'true'))
  await expect.poll(busyStates).toEqual(Array(count).fill(false))
}

/** The tip opens once a phone, when the form holds two uploaded photos. */
export async function closeMoveTip({ page }: App) {
  const tip = page.getByRole('tooltip', { name: /Drag your photos/ })
  await tip.waitFor()
  await page.keyboard.press('Escape')
  await tip.waitFor({ state: 'detached' })
}

/** The first photos of a phone's first form. */
export async function addPhotos(app: App, ...colors: string[]) {
  await addPhotoCell(app).click()
  await chooseFromLibrary(app, await Promise.all(colors.map((color) => photoFile(color))))
  if (colors.length === 1) await button(app, 'Use photo').click()
  else await closeMoveTip(app)
  await expectUploaded(app, colors.length)
}

export const priceField = ({ page }: App) => page.getByRole('textbox', { name: 'Price', exact: true })

/** In the regular form. Where smart pricing is offered, it is saved as suggested. */
export async function setPrice(app: App, dollars: number) {
  await button(app, /^Price: /).click()
  await priceField(app).fill(String(dollars))
  await button(app, 'Next').click()
  const saved = button(app, new RegExp(`^Price: \\$${dollars}`))
  await saved.or(button(app, 'Save')).first().waitFor()
  if (await button(app, 'Save').isVisible()) await button(app, 'Save').click()
  await saved.waitFor()
}
