import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { expectRoute, goBack, openRoute, pressBackKey } from '../support/navigation.ts'
import { pull } from '../support/refresh.ts'
import { field, signIn } from '../support/signIn.ts'

const NOOR = 'new@example.com'

const hashtagsTab = ({ page }: App) => page.getByRole('tab', { name: /^Hashtags/ })
const rows = (app: App) => app.page.getByRole('button', { name: /^#/ })
const firstRow = async (app: App) => (await rows(app).first().innerText()).split('\n')[0]
const listLamp = ({ control }: App, name: string) =>
  control.listItem({ seller: 'ben@example.com', name, hashtags: ['glow'] })

async function dismissTooltip(app: App) {
  const tooltip = app.page.getByText('Follow this hashtag to keep up')
  await tooltip.waitFor()
  await pressBackKey(app)
  await tooltip.waitFor({ state: 'detached' })
}

journey('a visitor follows a hashtag, comments on its page and later finds a new item under it', async (app) => {
  const { page, control } = app
  await listLamp(app, 'Brass lamp')
  await app.open()
  await openRoute(app, 'CommunityHashtag', { hashtag: 'glow', initialRouteName: 'ItemResults' })
  await dismissTooltip(app)
  await button(app, /Brass lamp/)
    .first()
    .waitFor()

  await button(app, 'Follow').dblclick()
  await signIn(app, NOOR)
  await button(app, 'Unfollow hashtag').waitFor()
  expect(await control.requests({ path: '/v1/hashtag/glow/follow' })).toHaveLength(1)

  await button(app, 'Comment').last().click()
  await field(app, 'Comment').fill('So warm #Mid-Century')
  await control.addFault({ kind: 'crash', path: '/v1/hashtag/glow/comments', times: 1 })
  await button(app, 'Post comment').click()
  await page.getByText(/Please try again in a moment/).waitFor()
  await button(app, 'Post comment').dblclick()
  await expectRoute(app, 'CommunityHashtagComments')
  await page.getByRole('article').getByText('So warm #midcentury').waitFor()
  expect(await control.requests({ path: '/v1/hashtag/glow/comments' })).toHaveLength(2)

  await listLamp(app, 'Paper lantern')
  await app.open()
  await page.getByRole('tab', { name: /^Hashtags.*new/ }).click()
  await button(app, /^#glow/)
    .getByText('1 new')
    .click()
  await expectRoute(app, 'ItemResults')
  await button(app, /Paper lantern/)
    .first()
    .waitFor()
  expect(await page.getByText('Follow this hashtag to keep up').count()).toBe(0)
  await goBack(app)
  await page.getByRole('tab', { name: 'Hashtags', exact: true }).waitFor()
  expect(await rows(app).innerText()).not.toContain('new')
})

journey('followed hashtags are paged, sorted, pinned and removed', async (app) => {
  const { page, control } = app
  await app.openAs('ana@example.com')
  await control.addFault({ kind: 'crash', path: '/v1/hashtag/get_following', times: 1 })
  await hashtagsTab(app).click()
  await button(app, 'Try again').click()
  await button(app, 'Sort').click()
  await page.getByText('A to Z').click()
  await expect.poll(() => firstRow(app)).not.toBe('#vintage')

  await button(app, 'Show more').click()
  const vintage = button(app, /^#vintage/)
  const choose = async (option: string) => {
    await vintage.getByRole('button', { name: 'More options' }).click()
    await page.getByRole('menuitem', { name: option }).click()
  }
  await choose('Pin')
  await page.getByText('Hashtag pinned').waitFor()
  await pull(app)
  await button(app, 'Show more').waitFor()
  await vintage.waitFor()

  await control.addFault({ kind: 'crash', path: '/v1/hashtag/*/unfollow', times: 1 })
  await choose('Remove')
  await page.getByText(/Please try again in a moment/).waitFor()
  await choose('Remove')
  await vintage.waitFor({ state: 'detached' })
})

journey('a hashtag’s page and its comments each offer a retry', async (app) => {
  const { page, control } = app
  await app.openAs(NOOR)
  for (const part of ['content', 'get_comments']) {
    await control.addFault({ kind: 'crash', path: `/v1/hashtag/vintage/${part}`, times: 1 })
  }
  await openRoute(app, 'CommunityHashtag', { hashtag: 'vintage' })
  await button(app, 'Try again').click()
  await dismissTooltip(app)
  await page.getByText("We couldn't load the latest comments").waitFor()
  expect(await page.getByText('No comments yet').count()).toBe(0)
  await button(app, 'Try again').click()
  await page.getByRole('article').first().waitFor()

  await button(app, /\$\d/).first().hover()
  await page.mouse.wheel(3000, 0)
  await button(app, 'See all').click()
  await expectRoute(app, 'ItemResults')
})
