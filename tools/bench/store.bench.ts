import { goBack, openRoute } from '../../journeys/support/navigation.ts'
import { skipSavePrompt } from '../../journeys/support/savePrompt.ts'
import { searchFor } from '../../journeys/support/searchBar.ts'
import { componentsDrawn, dispatchInPage, openMetrics, settled, startMeasuredApp } from './instruments.ts'
import { report } from './report.ts'

const ITEM_PAGES = 100
const SEARCHES = 30

const app = await startMeasuredApp()
const { page, control } = app
const items = await control.findItems({ status: 'ON_SALE' })

async function openItem(index: number) {
  const { id = '', name } = items[index] ?? {}
  await Promise.all([
    page.waitForResponse(new RegExp(`/item/${id}/details`)),
    openRoute(app, 'ItemDetail', { itemId: id }),
  ])
  await page.getByRole('heading', { name, exact: true }).last().waitFor()
}

async function search(index: number) {
  await Promise.all([page.waitForResponse(/\/v1\/search$/), searchFor(app, items[index]?.name ?? '')])
}

async function backToHome() {
  await goBack(app)
  await page.getByRole('button', { name: 'Go back' }).waitFor({ state: 'detached' })
}

await skipSavePrompt(app)
await app.openAs('cora@example.com')
const liked = items.at(-1)
await search(items.length - 1)
const tiles = page.locator('[role=button], [role=link], button').filter({ has: page.getByAltText(liked?.name ?? '') })
for (const index of [0, 1, 2]) await openItem(index)

// The least of three: a hint's or a clock's timer can fall into one of them.
const sendEvent = () => componentsDrawn(app, () => dispatchInPage(app, 'home_view.trackThunk', { tab: 1 }))
const events = [await sendEvent(), await sendEvent(), await sendEvent()].map(({ all }) => all)
const like = await componentsDrawn(app, () => dispatchInPage(app, 'addLikeItem', { id: liked?.id }), tiles)
report('Five screens mounted: components drawn for an analytics event', Math.min(...events), { atMost: 0 })
report(
  'Five screens mounted: drawn for a like, outside that item’s tiles',
  like.all - like.inside,
  { atMost: 0 },
  `${like.all} in all: ${like.sample}`,
)

await app.open()
const metrics = await openMetrics(app)
async function browse(itemPages: number, searches: number) {
  for (let index = 0; index < itemPages; index++) await openItem(index).then(backToHome)
  for (let index = 0; index < searches; index++) await search(index).then(backToHome)
  await settled(app)
  return metrics.readCollected()
}
// The first visits run the screens' modules and set up what they share.
const before = await browse(3, 3)
const after = await browse(ITEM_PAGES, SEARCHES)
// The screen that was left last can linger until the next one comes. A leak would still be there after that.
const endings = [after, await browse(1, 0), await browse(1, 0)]
await app.close()

const visits = `${ITEM_PAGES} item pages and ${SEARCHES} searches`
report(`${visits}: growth of the heap, MB`, (after.heapBytes - before.heapBytes) / 1e6, { atMost: 15 })
// Home itself differs by a few dozen from one visit to the next; a leak leaves at least one with every visit.
for (const [name, kind] of [
  ['nodes', 'detachedNodes'],
  ['listeners', 'listeners'],
] as const) {
  const growth = Math.min(...endings.map((ending) => ending[kind])) - before[kind]
  const perVisit = Math.floor(Math.max(growth, 0) / (ITEM_PAGES + SEARCHES))
  report(`${visits}: ${name} left over by each`, perVisit, { atMost: 0 }, `${growth} in all`)
}
