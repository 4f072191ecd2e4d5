import { startApp } from '../../journeys/support/app.ts'
import { searchField } from '../../journeys/support/searchBar.ts'
import { folderOf } from '../bundle.ts'
import { median, report } from './report.ts'

const WORDS = ['skateboard', 'sunglasses', 'smartphone']
const MS_BETWEEN_KEYS = 80

const app = await startApp({ folder: folderOf('web') })
await app.open()
await app.page.locator('img[src*="/img/photo/"]').first().waitFor()
await app.slowDownCpu(4)
await app.page.evaluate(`globalThis.paints = []
  document.addEventListener('keydown', ({ timeStamp }) =>
    requestAnimationFrame(() => setTimeout(() => paints.push(performance.now() - timeStamp))), true)`)

let [mostRequests, lostLetters] = [0, 0]
for (const word of WORDS) {
  await searchField(app).click()
  await app.page.getByText('Your recent searches will show up here.').waitFor()
  await app.control.clearLogs()
  // A finger doesn't wait until the page has handled the last key.
  const keys = []
  for (const letter of word) {
    keys.push(app.page.keyboard.press(letter))
    await new Promise((resolve) => setTimeout(resolve, MS_BETWEEN_KEYS))
  }
  await Promise.all(keys)
  await app.page
    .getByRole('button', { name: new RegExp(`^${word}`) })
    .first()
    .waitFor()
  const typed = await searchField(app).inputValue()
  lostLetters += [...word].filter((letter, index) => typed[index] !== letter).length
  mostRequests = Math.max(mostRequests, (await app.control.requests({ path: '/v1/suggest/searches' })).length)
  await app.page.getByRole('button', { name: 'Go back' }).click()
}

const keyToPaint = `key to paint: median ${median(await app.page.evaluate<number[]>('paints')).toFixed(0)} ms`
report('Typing ten letters, CPU slowed 4×: suggestion requests', mostRequests, { atMost: 2 })
report('Typing ten letters, CPU slowed 4×: letters lost', lostLetters, { atMost: 0 }, keyToPaint)
await app.close()
