import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { expectRoute, goBack, openRoute } from '../support/navigation.ts'
import { field, signIn } from '../support/signIn.ts'

const patiently = { timeout: 20_000 }

const comments = ({ page }: App) => page.getByRole('article')

// The card cuts long names.
const headerCard = ({ page }: App, name: string) => page.getByRole('button', { name: name.slice(0, 20) })

async function muchDiscussedItems({ control }: App) {
  const [first, second] = (await control.findItems()).filter(({ commentCount }) => commentCount > 10)
  if (!first || !second) throw new Error('The sample data lacks long discussions')
  return [first, second] as const
}

async function chooseForTopComment(app: App, action: string) {
  await comments(app).first().getByRole('button', { name: 'More options' }).click()
  await app.page.getByRole('menuitem', { name: action }).click()
}

async function send(app: App, text: string) {
  await field(app, 'Ask about this item').fill(text)
  await button(app, 'Send').click()
}

journey('a visitor signs in to comment, sees the comment on top and deletes it', async (app) => {
  const { page, control } = app
  const [item] = await muchDiscussedItems(app)
  await app.open(`/item/${item.id}`)
  await page.getByRole('link', { name: `${item.commentCount} comments` }).click()
  await button(app, 'Ask about this item').click()
  await button(app, 'Get started').click()
  await signIn(app)

  await control.addFault({ kind: 'crash', method: 'POST', path: '/v1/item/*/comments', times: 1 })
  await send(app, 'Lovely! #Mid-Century')
  await page.getByTestId('components.toast.body').waitFor()
  await button(app, 'Send').click()
  await comments(app).first().getByText('Lovely! #midcentury').waitFor()
  expect(await field(app, 'Ask about this item').inputValue()).toBe('')

  await button(app, `See all (${item.commentCount + 1})`).click()
  await expectRoute(app, 'ItemDetailComments')
  await expect.poll(() => comments(app).count(), patiently).toBeGreaterThan(7)
  await chooseForTopComment(app, 'Delete')
  await button(app, 'Delete').click()
  await comments(app).first().getByText('Comment deleted').waitFor()
  await app.screenshot('comments/deleted')

  await field(app, 'Ask about this item').fill('Does it still')
  await goBack(app)
  await button(app, `See all (${item.commentCount})`).waitFor()
  expect(await field(app, 'Ask about this item').inputValue()).toBe('Does it still')
})

journey('going to another item and back never shows the wrong comments', async (app) => {
  const { control } = app
  const [first, second] = await muchDiscussedItems(app)
  await app.openAs('ana@example.com')
  await openRoute(app, 'ItemDetailComments', { itemId: first.id })
  await send(app, 'On the first')
  await comments(app).getByText('On the first').waitFor()

  await control.addFault({ kind: 'hold', path: '/v1/item/*/get_comments' })
  await openRoute(app, 'ItemDetailComments', { itemId: second.id })
  await headerCard(app, second.name).waitFor()
  await expect.poll(() => comments(app).count(), patiently).toBe(0)
  await control.clearFaults()
  await expect.poll(() => field(app, 'Ask about this item').count(), patiently).toBe(1)
  await send(app, 'On the second')
  await comments(app).getByText('On the second').waitFor()

  await control.addFault({ kind: 'hold', path: '/v1/item/*/get_comments' })
  await goBack(app)
  await headerCard(app, first.name).waitFor()
  await expect.poll(() => comments(app).count(), patiently).toBe(0)
  await control.clearFaults()
  await comments(app).first().getByText('On the first').waitFor()
})

journey('a failed first and a failed further page each have their retry; a comment is reported', async (app) => {
  const { page, control } = app
  const [item] = await muchDiscussedItems(app)
  const failPages = () => control.addFault({ kind: 'crash', path: '/v1/item/*/get_comments' })
  const pageRequests = () => control.requests({ path: '/v1/item/*/get_comments' })
  await app.openAs('ana@example.com')
  await failPages()
  await openRoute(app, 'ItemDetailComments', { itemId: item.id })
  await button(app, 'Try again').waitFor()

  await control.clearFaults()
  await control.addFault({ kind: 'hold', path: '/v1/item/*/get_comments', times: 1 })
  await button(app, 'Try again').click()
  await expect.poll(pageRequests, patiently).toHaveLength(2)
  await failPages()
  await control.releaseAnswers()
  await chooseForTopComment(app, 'Report')
  await comments(app).first().getByText('Comment under review').waitFor()

  await page.getByText("We couldn't load more.").waitFor()
  await control.clearFaults()
  await button(app, 'Try again').click()
  await page.getByText("We couldn't load more.").waitFor({ state: 'detached' })
  await expect.poll(async () => (await pageRequests()).at(-1)?.status, patiently).toBe(200)
})
