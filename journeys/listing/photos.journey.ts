/*
 * Tests the handling of photos in the sell form: taking, editing, ordering, replacing and
 * scrolling past them. Pictures of one plain color stand for photos, so after listing, the
 * downloaded files tell by size and strongest channel which photo ended up where. Pointer
 * movements are made step by step and wait for the page to react, since a drag depends on the
 * photo having been picked up first.
 */
import type { Locator } from 'playwright-core'
import sharp from 'sharp'
import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { listedItem, openDescribedForm, pressList } from '../support/describedListing.ts'
import { button } from '../support/find.ts'
import { drag } from '../support/finger.ts'
import { journey } from '../support/journey.ts'
import {
  addPhotoCell,
  addPhotos,
  chooseFromLibrary,
  closeMoveTip,
  expectUploaded,
  photoCells,
  photoFile,
  setPrice,
} from '../support/listingPhotos.ts'

/**
 * Hovering scrolls the target into view before it is measured and leaves the mouse on it, so a
 * caller can press at once. A box at x 100 that is 80 wide has its middle at 140.
 */
async function middleOf(target: Locator) {
  await target.hover()
  const { x = 0, y = 0, width = 0, height = 0 } = (await target.boundingBox()) ?? {}
  return { x: x + width / 2, y: y + height / 2, width }
}

/**
 * Positions count from 0 but labels from 1: moving 1 to 0 takes "Photo 2" to the place of "Photo
 * 1". The goal is measured first, because the second middleOf must leave the mouse on the photo to
 * be moved.
 */
async function dragPhoto(app: App, from: number, to: number) {
  const { mouse } = app.page
  const goal = await middleOf(photoCells(app).nth(to))
  const moved = app.page.getByLabel(`Photo ${from + 1}`, { exact: true })
  const passed = app.page.getByLabel(`Photo ${to + 1}`, { exact: true })
  const { width } = await middleOf(moved)
  await mouse.down()
  // The photo grows once it is picked up. Moving before that would not drag it.
  await expect.poll(async () => (await moved.boundingBox())?.width).toBeGreaterThan(width + 2)
  await mouse.move(goal.x - 10, goal.y, { steps: 12 })
  // Wait until the other photo has made room, with its left edge beyond its former middle;
  // releasing earlier could drop the photo back where it was.
  await expect.poll(async () => (await passed.boundingBox())?.x).toBeGreaterThan(goal.x)
  await mouse.up()
}

/** Size and main color of each photo, as a buyer gets it. */
async function listedPhotos(app: App, name: string) {
  await app.page.getByText('Your listing is live.').waitFor()
  const { photos } = await listedItem(app, name)
  return Promise.all(
    photos.map(async (path) => {
      const picture = sharp(await (await fetch(app.backend.origin + path)).bytes())
      const [{ width, height }, { dominant }] = await Promise.all([picture.metadata(), picture.stats()])
      // Sorts the channels from strongest to weakest, so r 200, g 30, b 20 gives "r". Equal values
      // keep their order.
      const [color] = Object.entries(dominant).sort(([, a], [, b]) => b - a)
      return { width, height, color: color?.[0] }
    }),
  )
}

journey('a taken photo is cropped, rotated and dragged to the front while another still uploads', async (app) => {
  const { page, control } = app
  await openDescribedForm(app, 'Glazed teapot', 'Teapots')
  await addPhotos(app, 'red')

  await addPhotoCell(app).click()
  await button(app, 'Take photo').dblclick()
  await button(app, 'Edit').click()
  await button(app, 'Rotate').click()
  // Also puts the mouse on the corner, ready for the press on the next line.
  const corner = await middleOf(page.getByTestId('cameraScreen.photoEditor.cropCorner').last())
  await page.mouse.down()
  await page.mouse.move(corner.x - 171, corner.y + 60, { steps: 6 })
  await page.mouse.up()
  await app.screenshot('listing/editor')
  await button(app, 'Done').click()
  await button(app, 'Use photo').click()
  await closeMoveTip(app)

  // Keeps the blue photo's upload pending until the faults are cleared, so the drag really happens
  // during an upload.
  await control.addFault({ kind: 'hold', path: '/v1/temp/photo' })
  await addPhotoCell(app).click()
  await chooseFromLibrary(app, [await photoFile('blue')])
  await button(app, 'Use photo').click()
  await page.locator('[aria-label="Photo 3"][aria-busy=true]').waitFor()
  await dragPhoto(app, 1, 0)
  await control.clearFaults()
  await expectUploaded(app, 3)

  await setPrice(app, 30)
  await pressList(app)
  // The taken photo comes first. A precision of -2 allows its cropped width to be up to 50 away
  // from 600.
  expect(await listedPhotos(app, 'Glazed teapot')).toEqual([
    { width: expect.closeTo(600, -2), height: 1600, color: 'g' },
    { width: 1600, height: 1200, color: 'r' },
    { width: 1600, height: 1200, color: 'b' },
  ])
})

journey('a refused camera, a file that is no picture and a failed upload are told, and cost no photo', async (app) => {
  const { page, control } = app
  // Init scripts run before the page's own, so this has to come before the form is opened.
  await page.addInitScript('navigator.mediaDevices.getUserMedia = () => Promise.reject(new Error("Permission denied"))')
  await openDescribedForm(app, 'Glazed teapot', 'Teapots')

  await addPhotoCell(app).click()
  await page.getByText('allow Vendaro to use your camera').waitFor()
  await chooseFromLibrary(app, [{ name: 'notes.txt', mimeType: 'text/plain', buffer: Buffer.from('Hello') }])
  await page.getByText("We couldn't add that.").waitFor()
  // Name and type claim a picture; only reading the contents shows that it is none. The other
  // three files must still be added, in their order.
  const broken = { name: 'broken.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('Hello') }
  await chooseFromLibrary(app, [await photoFile('red'), broken, await photoFile('green'), await photoFile('blue')])
  await page.getByText("Some of your photos couldn't be added.").waitFor()
  await closeMoveTip(app)
  await expectUploaded(app, 3)

  // The replacement fails to upload, so the red photo has to stay: the listing at the end still
  // begins with "r".
  await control.addFault({ kind: 'refuse', path: '/v1/temp/photo', code: 'UNKNOWN', message: 'No room.', times: 1 })
  await photoCells(app).first().click()
  await button(app, 'Edit').click()
  await button(app, 'Retake').click()
  await chooseFromLibrary(app, [await photoFile('blue')])
  await button(app, 'Use photo').click()
  await page.getByText('No room.').waitFor()

  await photoCells(app).nth(1).click()
  // A double press must remove the green photo alone, and not the one that moves into its place.
  await button(app, 'Delete').dblclick()
  await expectUploaded(app, 2)
  await setPrice(app, 30)
  await pressList(app)
  expect(await listedPhotos(app, 'Glazed teapot')).toMatchObject([{ color: 'r' }, { color: 'b' }])
})

// Photos react to being held, so a swipe that starts on one could be taken for a drag. The touch
// option is needed for the page to receive finger input.
journey(
  'a finger that comes down on a photo still scrolls the form',
  async (app) => {
    await openDescribedForm(app, 'Glazed teapot', 'Teapots')
    await addPhotos(app, 'red')
    const { x, y } = await middleOf(photoCells(app))
    await drag(app, [
      [x, y],
      [x, y - 100],
    ])
    await expect.poll(async () => (await photoCells(app).boundingBox())?.y).toBeLessThan(y - 90)
  },
  { hasTouch: true },
)
