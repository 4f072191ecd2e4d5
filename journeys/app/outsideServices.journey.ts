import { expect } from 'vitest'
import { journey } from '../support/journey.ts'
import { standInsOf } from '../support/standIns.ts'

journey('the outside services hear of a start, and a tester sees what they were given', async (app) => {
  const standIns = standInsOf(app)
  await standIns.setAtLaunch('braze.logCustomEvent', 'fail')
  await app.open('/gallery/outside-services')

  await expect
    .poll(() => standIns.given('firebase.logEvent'))
    .toContainEqual(expect.objectContaining({ name: 'app_launch' }))
  await expect.poll(() => standIns.given('sprig.setVisitorAttributes')).toMatchObject([{ cents: 2 }])

  await standIns.emit('messaging.message', {
    data: { push_sender: 'pelmix', title: 'Sold!', message: 'Ship it soon.' },
  })
  await app.page.getByRole('button', { name: 'notifications.display' }).click()
  await app.page.getByText('"body": "Ship it soon."').waitFor()
  await app.screenshot('gallery/outside-services')
})

journey('flags that changed on the backend are fetched when the user returns to the app', async (app) => {
  const standIns = standInsOf(app)
  await app.open()
  await expect.poll(() => standIns.given('sprig.setVisitorAttributes')).toHaveLength(1)

  await fetch(`${app.backend.origin}/dev/flags`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ overrides: { cents: 1 } }),
  })
  await app.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect.poll(() => standIns.given('flags.allFeatureFlags')).toHaveLength(2)
})
