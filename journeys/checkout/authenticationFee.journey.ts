import { expect } from 'vitest'
import { CATEGORIES } from '../../backend/master/categories.ts'
import { api } from '../../src/schema/api.ts'
import type { App } from '../support/app.ts'
import { callAs, placeOrder } from '../support/checkout.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { expectRouteOpen, openRoute } from '../support/navigation.ts'
import { ANA } from '../support/offers.ts'

/** Ana lists a handbag and sends what its check needs, which leaves the fee to pay. */
async function submitHandbag(app: App) {
  const call = (signature: string, body: object) => callAs(app, ANA, signature, body)
  const { id: tempPhotoId } = await call('POST /v1/temp/photo', { data: '/9j/4A==' })
  const categoryId = CATEGORIES.find(({ name }) => name === 'Handbags')?.id
  const item = { name: 'Leather handbag', price: 20_000, categoryId, photos: [tempPhotoId], shippingClassIds: [3] }
  const { feePayload } = await call('POST /v1/sell/smart_fee', { sellItem: item })
  const { id } = await call('POST /v1/item', { item, feePayload, fees: 2050, exhibitToken: 'handbag' })
  await call(`POST /v1/item/${id}/authentication`, {
    assessmentPhotos: [1, 2, 3].map((id) => ({ tempPhotoId, photoType: { id } })),
    assessmentMetaData: [{ type: 1, value: 'AB12' }],
  })
  return id
}

journey('an authentication fee needs consent, is paid by card alone, and only once', async (app) => {
  const { page, control } = app
  const itemId = await submitHandbag(app)
  const wallet = await control.wallet(ANA)
  await app.openAs(ANA)
  await openRoute(app, 'CheckoutStack', { type: 'lux', itemId, withCertificate: true })
  expect(await button(app, 'Place order').isDisabled()).toBe(true)
  await page.getByRole('checkbox', { name: /I understand/ }).click()

  await control.addFault({ kind: 'lose', path: '/v1/checkout/execute' })
  await placeOrder(app)
  await button(app, 'Try again').waitFor()
  await control.clearFaults()
  await button(app, 'Try again').click()
  await page.getByText('Our experts will look at your item').waitFor()
  expect(await control.wallet(ANA)).toEqual({ ...wallet, charged: wallet.charged + 1620 })
  expect(await control.findItems({ seller: ANA, keyword: 'Leather handbag' })).toContainEqual(
    expect.objectContaining({ id: itemId, authenticationStatus: api.AuthenticItemStatus.Status.PENDING_REVIEW }),
  )

  await button(app, 'Sell another item').click()
  await expectRouteOpen(app, 'ListingStack')
})
