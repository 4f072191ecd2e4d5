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
