import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { button } from '../support/find.ts'
import { drag, flick } from '../support/finger.ts'
import { journey } from '../support/journey.ts'
import { expectRoute } from '../support/navigation.ts'

const withTouch = { hasTouch: true }
const patiently = { timeout: 20_000 }

// A thumb moves in an arc.
const forwards = (app: App, moveFinger = drag) =>
  moveFinger(app, [
    [340, 300],
    [60, 340],
  ])
const backwards = (app: App) =>
  drag(app, [
    [60, 300],
    [340, 300],
  ])

async function openItemWithThreePhotos(app: App) {
  const item = (await app.control.findItems({ status: 'ON_SALE' })).find(({ photos }) => photos.length === 3)
  if (!item) throw new Error('No sample item has three photos')
  await app.open(`/item/${item.id}`)

  /** Waits until the photo with this number rests at the left edge of the carousel. */
  async function expectInCarousel(number: number) {
    const photo = button(app, 'Item photo').locator(`img[src*="${item?.photos[number - 1]}"]`)
    await expect.poll(async () => (await photo.boundingBox())?.x, patiently).toBe(0)
  }
  await app.page.getByRole('slider').waitFor()
  await expectInCarousel(1)
  return { item, expectInCarousel }
}

journey(
  'the carousel wraps round both ways, and the viewer counts the same photos',
  async (app) => {
    const { page } = app
    const { expectInCarousel } = await openItemWithThreePhotos(app)
    for (const [move, number] of [
      [backwards, 3],
      [forwards, 1],
      [forwards, 2],
    ] as const) {
      await move(app)
      await expectInCarousel(number)
    }

    await button(app, 'Item photo').click()
    await page.getByText('2 / 3').waitFor()
    for (const counter of ['3 / 3', '1 / 3']) {
      await forwards(app, flick)
      await page.getByText(counter).waitFor()
    }
    await app.screenshot('photos/viewer')

    // More down than to the side, this turns no page.
    await flick(app, [
      [90, 300],
      [310, 780],
    ])
    await flick(app, [
      [195, 400],
      [195, 600],
    ])
    await page.getByText('1 / 3').waitFor({ state: 'detached' })
    await expectInCarousel(1)
    await expect.poll(() => app.control.events({ eventId: 'item_photo_viewer_view' }), patiently).toHaveLength(1)
  },
  withTouch,
)

journey(
  'a zoomed photo follows the finger, and neither turns the page nor closes',
  async (app) => {
    const { page } = app
    const { item } = await openItemWithThreePhotos(app)
    await button(app, 'Item photo').click()
    const photo = page.getByRole('dialog').getByRole('img', { name: item.name })
    const box = async () => (await photo.boundingBox()) ?? { x: 0, width: 0 }
    await photo.waitFor()

    await drag(
      app,
      [
        [160, 420],
        [40, 420],
      ],
      [
        [230, 420],
        [350, 420],
      ],
    )
    await expect.poll(async () => (await box()).width, patiently).toBeGreaterThan(780)
    const { x } = await box()
    await drag(app, [
      [300, 300],
      [100, 420],
    ])
    await expect.poll(async () => (await box()).x, patiently).toBeLessThan(x - 100)
    await page.getByText('1 / 3').waitFor()

    await button(app, 'Close').click()
    await photo.waitFor({ state: 'detached' })
  },
  withTouch,
)

journey('a drag with the mouse opens nothing; a click opens the photo list at the same photo', async (app) => {
  const { page } = app
  await app.control.setFlags({ overrides: { 'app-item-photos-overview': 2 } })
  const { expectInCarousel } = await openItemWithThreePhotos(app)
  await page.mouse.move(340, 300)
  await page.mouse.down()
  await page.mouse.move(60, 300, { steps: 8 })
  await page.mouse.up()
  await expectInCarousel(2)
  await expectRoute(app, 'ItemDetail')

  await button(app, 'Item photo').click()
  await expectRoute(app, 'ItemDetailVerticalPhotoList', { initialScrollIndex: 1 })
  await expect.poll(async () => (await button(app, 'Item photo').first().boundingBox())?.y, patiently).toBeLessThan(0)
  await button(app, 'Item photo').last().click()
  await page.getByText('3 / 3').waitFor()
})
