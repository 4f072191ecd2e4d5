import { startApp } from '../../journeys/support/app.ts'
import { openDescribedForm } from '../../journeys/support/describedListing.ts'
import { addPhotoCell, chooseFromLibrary, photoFile } from '../../journeys/support/listingPhotos.ts'
import { report } from './report.ts'

const PHOTOS = 12

const app = await startApp()
const { page } = app
await openDescribedForm(app, 'Glazed teapot', 'Teapots')
await addPhotoCell(app).click()
const files = Array.from({ length: PHOTOS }, (_, index) => photoFile(`rgb(${index * 20}, 90, 160)`, 4032, 3024))
await chooseFromLibrary(app, await Promise.all(files))
// The tip waits for the last upload.
await page.getByRole('tooltip').waitFor({ timeout: 120_000 })

const sizes = await page.locator('img[src^="blob:"]').evaluateAll(async (pictures: HTMLImageElement[]) => {
  await Promise.all(pictures.map((picture) => picture.decode()))
  return pictures.map(({ naturalWidth: width, naturalHeight: height }) => ({ width, height }))
})
await app.close()

const after = `After ${PHOTOS} photos of 4032 × 3024:`
report(`${after} pictures in the form`, sizes.length, { atLeast: PHOTOS })
report(`${after} the widest`, Math.max(...sizes.map(({ width }) => width)), { atMost: 1600 })
report(`${after} the highest`, Math.max(...sizes.map(({ height }) => height)), { atMost: 1200 })
