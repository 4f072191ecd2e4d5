import { expect, test } from 'vitest'
import { api, type Fields, type Message } from '../../src/schema/api.ts'
import { DAY } from '../frame/time.ts'
import { CATEGORIES } from '../master/categories.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()
const { ON_SALE, STOP, TRADING, ADMIN_CANCEL } = api.Item.Status
const { WAIT_INFO, WAIT_PAYMENT, PENDING_REVIEW, APPROVED } = api.AuthenticItemStatus.Status
const { AUTHENTICATION_TYPE_WITH_CERTIFICATE } = api.AuthenticItemInfoSubmissionRequest.AuthenticationType
const JPEG = new Uint8Array([0xff, 0xd8, 0xff, 0xe0])

type Submission = Fields<api.AuthenticItemInfoSubmissionRequest>

async function listed(price: number, kind = 'Handbags', seller = 'ben@example.com') {
  const { token } = await backend.control.signIn(seller)
  const upload = { token, body: new api.PhotoUploadRequest({ data: JPEG }) }
  const { id: tempPhotoId } = await backend.call('POST /v1/temp/photo', api.PhotoUploadResponse, upload)

  async function terms(price: number, changes: Fields<api.SellItem> = {}) {
    const categoryId = CATEGORIES.find(({ name }) => name === kind)?.id
    const item = new api.SellItem({
      name: 'Heirloom',
      price,
      categoryId,
      photos: [tempPhotoId],
      shippingClassIds: [3],
      shippingZipCode: '94103',
      ...changes,
    })
    const body = new api.SmartSalesFeeRequest({ sellItem: item })
    const { fees, feePayload } = await backend.call('POST /v1/sell/smart_fee', api.SmartSalesFeeResponse, { body })
    return { item, feePayload, fees: fees.reduce((sum, fee) => sum + fee.calculatedFee, 0) }
  }
  const body = new api.SellItemRequest({ ...(await terms(price)), exhibitToken: 'form' })
  const { id, authenticItemCriteria: criteria } = await backend.call('POST /v1/item', api.SellItemResponse, {
    token,
    body,
  })

  const photosOf = (...ids: number[]) =>
    ids.map((id) => new api.AssessmentPhotoUpload({ tempPhotoId, photoType: new api.AssessmentPhotoType({ id }) }))
  const whole = {
    assessmentPhotos: photosOf(1, 2, 3),
    assessmentMetaData: [new api.AuthenticItemAssessmentMetadata({ type: 1, value: 'AB12' })],
  }

  return {
    id,
    token,
    criteria,
    photosOf,
    state: async () => (await backend.control.findItems()).find((item) => item.id === id),
    submit: (changes: Submission = {}, as = token) =>
      backend.call(`POST /v1/item/${id}/authentication`, api.AuthenticItemInfoSubmissionResponse, {
        token: as,
        body: new api.AuthenticItemInfoSubmissionRequest({ ...whole, ...changes }),
      }),
    edit: async (price: number, name = 'Heirloom', ignoreWarning = false) =>
      backend.call(`PUT /v1/item/${id}`, api.UpdateItemResponse, {
        token,
        body: new api.UpdateItemRequest({ ...(await terms(price, { name })), ignoreWarning }),
      }),
    activate: () =>
      backend.call(`PUT /v1/item/${id}/status`, api.UpdateItemStatusResponse, {
        token,
        body: new api.UpdateItemStatusRequest({ status: ON_SALE }),
      }),
    activateAll: () =>
      backend.call('POST /v1/items/activate', api.ItemsResponse, {
        token,
        body: new api.PostActivateItemsRequest({ activateAll: true }),
      }),
  }
}

test.each([
  ['Handbags', 14_999, undefined, ON_SALE],
  ['Watches', 15_000, false, ON_SALE],
  ['Handbags', 30_000, true, STOP],
  ['Laptops', 90_000, undefined, ON_SALE],
])('%s at %d cents: mandatory is %s', async (kind, price, isMandatory, status) => {
  const item = await listed(price, kind)
  expect(item.criteria?.isMandatory).toBe(isMandatory)
  expect(await item.state()).toMatchObject({ status })
})

test('a mandatory check keeps the item off sale, through a second round, until it is approved', async () => {
  const item = await listed(40_000)
  await expect(item.submit({ isOptOut: true })).rejects.toThrow('has to be authenticated')
  await expect(item.activate()).rejects.toThrow('once it’s authenticated')
  await item.activateAll()

  expect(await item.submit()).toMatchObject({ isCheckoutRequired: false })
  await expect(item.edit(100_00)).rejects.toThrow('while it is being authenticated')
  await backend.control.decideOnAuthentication(item.id, 'more-photos')
  await item.submit({ assessmentPhotos: item.photosOf(2), assessmentMetaData: [] })
  expect(await item.state()).toMatchObject({ status: STOP, authenticationStatus: PENDING_REVIEW })

  await backend.control.decideOnAuthentication(item.id, 'approved')
  expect(await item.state()).toMatchObject({ status: ON_SALE, authenticationStatus: APPROVED, isAuthenticated: true })
  expect((await item.edit(41_000)).authenticItemCriteria).toBeNull()
})

test('a lower price that no longer demands the check puts the item on sale', async () => {
  const item = await listed(40_000)
  expect((await item.edit(20_000)).authenticItemCriteria).toMatchObject({ isMandatory: false })
  expect(await item.state()).toMatchObject({ status: ON_SALE })
})

test.each(['the verdict', 'a lower price'])('a held item is new once, when %s puts it on sale', async (way) => {
  const { token, user } = await backend.control.signIn('ana@example.com')
  const post = (path: string, body: Message) => backend.call(`POST /v1/${path}`, api.Empty, { token, body })
  await post('push/token', new api.PushTokenRequest({ pushToken: 'phone' }))
  const bell = new api.PutNotificationSettingsSellerUpdatesRequest({ isEnabled: true })
  await post('notification/settings/seller_updates/1002', bell)
  const newsCount = async () => (await backend.control.outbox(user.id)).length
  const item = await listed(40_000)
  async function approve() {
    await item.submit()
    await backend.control.decideOnAuthentication(item.id, 'approved')
  }

  expect(await newsCount()).toBe(0)
  await (way === 'the verdict' ? approve() : item.edit(20_000))
  expect(await newsCount()).toBe(1)
  await item.edit(40_000, 'Purse', true)
  expect(await item.state()).toMatchObject({ status: STOP })
  await approve()
  expect(await item.state()).toMatchObject({ status: ON_SALE })
  expect(await newsCount()).toBe(1)
})

test('what went on sale after a saved search was looked at is new in it', async () => {
  const { token } = await backend.control.signIn('ana@example.com')
  const condition = new api.SearchCondition({ criteria: new api.SearchCriteria({ keyword: 'heirloom' }) })
  const saved = { token, body: new api.SaveSearchConditionRequest({ condition }) }
  const { id } = await backend.call('POST /v1/search/conditions', api.SaveSearchConditionResponse, saved)
  const item = await listed(40_000)
  await item.submit()
  await backend.call('POST /v1/search', api.SearchResponse, {
    token,
    body: new api.SearchRequest({ ...condition, conditionId: id }),
  })
  await backend.control.passTime(60)
  await backend.control.decideOnAuthentication(item.id, 'approved')
  const path = 'GET /v1/search/conditions'
  const { conditions } = await backend.call(path, api.GetSearchConditionsResponse, { token })
  expect(conditions.find((held) => held.id === id)?.newItemCount).toBe(1)
})

test('an approved item stays off sale once its seller has left', async () => {
  const item = await listed(40_000, 'Handbags', 'new@example.com')
  await item.submit()
  await backend.call('POST /v1/me/delete', api.Empty, { token: item.token, body: new api.DeleteAccountRequest() })
  await backend.control.decideOnAuthentication(item.id, 'approved')
  expect(await item.state()).toMatchObject({ status: STOP })
})

test('another title takes the badge off, after a question, and a new check is due', async () => {
  const item = await listed(40_000)
  await item.submit()
  await backend.control.decideOnAuthentication(item.id, 'approved')
  await expect(item.edit(40_000, 'Purse')).rejects.toThrow('needs a new check')
  expect(await item.state()).toMatchObject({ isAuthenticated: true, name: 'Heirloom' })
  expect((await item.edit(40_000, 'Purse', true)).authenticItemCriteria).toMatchObject({ isMandatory: true })
  expect(await item.state()).toMatchObject({ isAuthenticated: false, status: STOP })
})

test('after a week without a verdict the photos can be sent again, without another fee', async () => {
  const item = await listed(40_000)
  await item.submit()
  await backend.control.passTime(8 * DAY)
  await item.submit({ assessmentMetaData: [] })
  expect(await item.state()).toMatchObject({ authenticationStatus: PENDING_REVIEW })
})

test.each([
  ['ready', 'cancelled', ADMIN_CANCEL, 0],
  ['delivered', 'delivered', TRADING, 1],
] as const)('a fake whose order is %s: the order is then %s', async (state, then, status, noticeCount) => {
  const item = await listed(40_000)
  await item.submit()
  await backend.control.changeItem({ id: item.id, status: 'ON_SALE' })
  const buyer = 'ana@example.com'
  await backend.control.placeOrder({ buyer, itemIds: [item.id], state })
  const { token } = await backend.control.signIn(buyer)
  await backend.call('POST /v1/push/token', api.Empty, {
    token,
    body: new api.PushTokenRequest({ pushToken: 'phone' }),
  })
  await backend.control.decideOnAuthentication(item.id, 'rejected')

  expect((await backend.control.findOrders({ buyer }))[0]).toMatchObject({ state: then })
  expect(await item.state()).toMatchObject({ status })
  const notices = (await backend.control.outbox()).filter(({ text }) => text.includes('The buyer can return it'))
  expect(notices).toHaveLength(noticeCount)
})

test('a rejected item leaves the market', async () => {
  const item = await listed(40_000)
  await item.submit()
  await backend.control.decideOnAuthentication(item.id, 'rejected')
  expect(await item.state()).toMatchObject({ status: ADMIN_CANCEL })
})

test('a fee can’t be skipped by submitting again, but a certificate can be dropped', async () => {
  const item = await listed(20_000)
  await item.submit()
  expect(await item.submit()).toMatchObject({ isCheckoutRequired: true })

  await item.submit({ isOptOut: true })
  expect((await item.edit(21_000)).authenticItemCriteria).toBeNull()
  expect((await item.edit(31_000)).authenticItemCriteria).toMatchObject({ isMandatory: true })

  await item.submit({ authenticationType: AUTHENTICATION_TYPE_WITH_CERTIFICATE })
  expect(await item.state()).toMatchObject({ authenticationStatus: WAIT_PAYMENT })
  expect(await item.submit()).toMatchObject({ isCheckoutRequired: false })
})

test('a submission needs every photo, the serial number and the seller', async () => {
  const item = await listed(20_000)
  await expect(item.submit({ assessmentPhotos: item.photosOf(1, 3) })).rejects.toThrow('Logo')
  await expect(item.submit({ assessmentMetaData: [] })).rejects.toThrow('serial number')
  await expect(item.submit({}, (await backend.control.signIn('ana@example.com')).token)).rejects.toThrow('403')
  expect(await item.state()).toMatchObject({ authenticationStatus: WAIT_INFO })
})
