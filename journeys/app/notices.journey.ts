import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { listedItem, openDescribedForm, pressList } from '../support/describedListing.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { listingIsLive } from '../support/listingForm.ts'
import { addPhotos, setPrice } from '../support/listingPhotos.ts'
import { bottomTab, currentRoute, expectRoute, expectRouteOpen, goBack, openRoute } from '../support/navigation.ts'
import { signIn } from '../support/signIn.ts'
import { standInsOf } from '../support/standIns.ts'

const BEN = 'ben@example.com'

const heading = ({ page }: App, name: string) => page.getByRole('heading', { name })
const press = ({ page }: App, name: string) => page.getByRole('button', { name, exact: true }).click()

/** Waits until the start's parallel requests have all been answered, and for the one notice they bring. */
async function expectOneNotice(app: App, title: string) {
  await heading(app, title).waitFor()
  await app.page.waitForLoadState('networkidle')
  expect(await app.page.getByText(title).count()).toBe(1)
}

async function expectUsableTabs(app: App, title: string) {
  await app.page.getByText(title).waitFor({ state: 'detached' })
  await bottomTab(app, 'Sell').click()
  await expectRoute(app, 'Sell')
}

async function expectNewTab({ page, backend }: App, open: () => Promise<void>, path: string) {
  const [tab] = await Promise.all([page.context().waitForEvent('page'), open()])
  await tab.getByRole('heading').waitFor()
  expect(tab.url()).toBe(backend.origin + path)
  await tab.close()
}

journey('maintenance is announced once, and the app works afterwards', async (app) => {
  await app.openAs(BEN)
  await bottomTab(app, 'Home').waitFor()
  await app.control.setMaintenance(true)
  await app.open()
  await expectOneNotice(app, 'Sorry for the wait')
  await app.page.getByText('Vendaro is down for maintenance').first().waitFor()
  await app.screenshot('notices/maintenance')

  await app.control.setMaintenance(false)
  await press(app, 'Close')
  await expectUsableTabs(app, 'Sorry for the wait')
  const sources = async () => (await app.control.events()).flatMap(({ fields }) => fields.source)
  await expect.poll(sources).toContain('Maintenance')
})

journey('a suspension is announced once, leads to help, and the app works afterwards', async (app) => {
  await app.control.demand(BEN, 'USER_SUSPENDED')
  await app.control.addFault({ kind: 'refuse', code: 'USER_SUSPENDED', path: '/v*', times: 3 })
  await app.openAs(BEN)
  await expectOneNotice(app, 'Your account is limited')
  await app.control.clearFaults()
  await app.screenshot('notices/suspended')

  await expectNewTab(app, () => press(app, 'Contact us'), '/help/contact')
  await expectNewTab(app, () => press(app, 'Learn more'), '/help/article/407')
  await press(app, 'Close')
  await expectUsableTabs(app, 'Your account is limited')
})

journey('new terms are shown once, stay until the consent has arrived, and lead back to an open page', async (app) => {
  const { control, page } = app
  const title = 'Our terms and your privacy'
  await control.demand(BEN, 'USER_AGREEMENT_CONSENT_REQUIRED')
  await control.addFault({ kind: 'refuse', code: 'USER_AGREEMENT_CONSENT_REQUIRED', path: '/v*', times: 3 })
  await app.openAs(BEN, '/news/1')
  await expectOneNotice(app, title)
  await control.clearFaults()
  expect(await page.getByRole('button', { name: /Go back|Close/ }).count()).toBe(0)
  await expectNewTab(app, () => page.getByRole('link', { name: 'Privacy policy' }).click(), '/privacy')

  await control.addFault({ kind: 'refuse', path: '/v1/user_agreement/consent', message: 'Not right now.', times: 1 })
  await press(app, 'Agree and continue')
  await page.getByText('Not right now.').waitFor()
  await press(app, 'OK')
  await press(app, 'Agree and continue')
  await expectRoute(app, 'News', { newsId: '1' })
  await goBack(app)
  await expectUsableTabs(app, title)

  const { users } = await control.post<{ users: { email: string; demands: string[] }[] }>('users')
  expect(users.find(({ email }) => email === BEN)?.demands).toEqual([])
})

journey('new terms that List meets lead back to the form as it was', async (app) => {
  await openDescribedForm(app, 'Zanzibar teapot', 'Teapots')
  await addPhotos(app, 'red')
  await setPrice(app, 24)
  await expect.poll(() => button(app, 'List item').last().isEnabled()).toBe(true)
  await app.control.demand(BEN, 'USER_AGREEMENT_CONSENT_REQUIRED')
  await pressList(app)
  await press(app, 'Agree and continue')
  await button(app, 'Title: Zanzibar teapot').waitFor()
  await pressList(app)
  await listingIsLive(app)
  expect(await listedItem(app, 'Zanzibar')).toMatchObject({ price: 2400 })
})

journey('neither a link nor a late action gets past new terms', async (app) => {
  await app.control.demand(BEN, 'USER_AGREEMENT_CONSENT_REQUIRED')
  await app.open('/balance')
  await signIn(app, BEN)
  await expectRouteOpen(app, 'UserAgreementConsent')

  const openLink = () => standInsOf(app).emit('appLinks.url', 'vendaro://app/sell')
  await openLink()
  await openRoute(app, 'Licenses')
  expect(await currentRoute(app)).toMatchObject({ name: 'Notice' })

  await press(app, 'Agree and continue')
  await app.page.getByText('Our terms and your privacy').waitFor({ state: 'detached' })
  await openLink()
  await expectRoute(app, 'Listing')
})
