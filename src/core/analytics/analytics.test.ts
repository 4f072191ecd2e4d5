import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createStore } from '@/app/createStore'
import { getItem } from '@/core/api/endpoints/item'
import { updateMasterSet } from '@/core/master/masterOperations'
import { updateToken, updateUUID } from '@/core/store/authOperations'
import { storeRegistry } from '@/core/store/storeRegistry'
import { addRouteHistory } from '@/core/store/systemSlice'
import type { AppDispatch } from '@/core/store/types'
import { configureSentry } from '@/platform/sentry'
import { standInControl } from '@/platform/stand-in/control'
import { api } from '@/schema/api'
import { deeplink_tap } from './appEvents'
import { applyItem, applyItemDetail } from './appliers'
import { createTrackEvent } from './createTrackEvent'
import { TrackEventIds } from './trackEventIds'
import { firebaseNameOf } from './trackFirebase'

let sent: api.TrackRequest[]

let dispatch: AppDispatch
const given = (call: string) => standInControl.records(call).map((record) => record.given)
const settle = () => vi.advanceTimersByTimeAsync(0)

async function trackWith(eventId: string, fields: object) {
  const { trackThunk } = createTrackEvent(eventId, (request) => Object.assign(request, fields))
  await dispatch(trackThunk()).unwrap()
  await settle()
}

beforeEach(() => {
  vi.useFakeTimers({ now: 1_800_000_000_250 })
  sent = []
  vi.stubGlobal('fetch', async (_: string, { body }: { body: Uint8Array }) => {
    sent.push(api.TrackRequest.decode(new Uint8Array(body)))
    return new Response()
  })
  standInControl.reset()
  configureSentry()
  storeRegistry.set(createStore())
  dispatch = storeRegistry.get().dispatch
  dispatch(updateToken(new api.Token({ accessToken: 'a', expirationDate: 2 ** 32 })))
  dispatch(updateUUID('device'))
})

afterEach(() => vi.useRealTimers())

test('every id is its key in lower case', () => {
  expect(Object.entries(TrackEventIds).filter(([key, id]) => id !== key.toLowerCase())).toEqual([])
})

test('every event has a name of its own that Firebase accepts', () => {
  const names = Object.values(TrackEventIds).map(firebaseNameOf)
  expect(names.filter((name) => name.length > 40)).toEqual([])
  expect(new Set(names).size).toBe(names.length)
})

test('a purchase reaches Firebase in dollars and everyone else in cents', async () => {
  for (const name of ['Home', 'Checkout']) dispatch(addRouteHistory({ key: name, name }))
  await trackWith(TrackEventIds.BUY_COMP, { itemId: 'm1', price: 1999, categoryIds: [1, 12], isLocalCheckout: true })

  expect(sent).toMatchObject([
    { eventId: 'buy_comp', clientTime: 1_800_000_000.25, source: ['Home', 'Checkout'], price: 1999 },
  ])
  const shared = { item_id: 'm1', category_id_l0: 1, category_id_l1: 12 }
  const params = { ...shared, uuid: 'device', source: 'Home Checkout', price: 19.99, currency: 'USD' }
  expect(given('firebase.logEvent')).toEqual([
    { name: 'buy_comp', params },
    { name: 'ecommerce_purchase', params: { value: 19.99, price: 19.99, currency: 'USD', transaction_id: 'm1' } },
    { name: 'vendaro_now_ecommerce_purchase', params },
  ])
  const flags = { is_eligible_for_promotion_sales_fee: false, balance_none_tap: false, is_lite_listing: false }
  expect(given('braze.logCustomEvent')).toEqual([
    { name: 'buy_comp', properties: { ...shared, ...flags, price: 1999 } },
  ])
})

test('a cart checkout is one purchase an item', async () => {
  const items = [new api.Item({ id: 'm1', price: 500 }), new api.Item({ id: 'm2', price: 1250 })]
  await trackWith(TrackEventIds.CART_CHECKOUT_COMP, { items })
  expect(given('firebase.logEvent').slice(1)).toMatchObject([
    { params: { transaction_id: 'm1', value: 5 } },
    { params: { transaction_id: 'm2', value: 12.5 } },
  ])
})

test('failing services stop no other, and a waiting survey is shown', async () => {
  for (const call of ['firebase.logEvent', 'adjust.trackEvent', 'braze.logCustomEvent'] as const)
    standInControl.set(call, 'fail')
  await trackWith(TrackEventIds.SELL_COMP, {})
  expect(given('sentry.addBreadcrumb')).toMatchObject([{ data: { eventId: 'sell_comp' } }])
  expect(given('sprig.presentSurvey')).toHaveLength(0)

  standInControl.set('sprig.trackWithProperties', { answer: 'READY' })
  await trackWith(TrackEventIds.SELL_COMP, {})
  expect(given('sprig.presentSurvey')).toHaveLength(1)
})

test('an event waits for its item, and goes out without the detail that never comes', async () => {
  dispatch(updateMasterSet(api.MasterSet.fromObject({ itemCategories: [{ id: 1 }, { id: 12, parentId: 1 }] })))
  const view = createTrackEvent<string>('item_view', (request, id) =>
    Promise.all([applyItem(request, id), applyItemDetail(request, id)]),
  )
  dispatch(view.trackThunk('m1'))
  await vi.advanceTimersByTimeAsync(2000)
  const items = { m1: { id: 'm1', price: 700, categoryId: 12, status: 'ON_SALE' } }
  dispatch(getItem.fulfilled(api.ItemsResponse.fromObject({ dataSet: { items } }), 'request', { id: 'm1' }))
  await vi.advanceTimersByTimeAsync(2999)
  expect(sent).toEqual([])

  await vi.advanceTimersByTimeAsync(1)
  expect(sent).toMatchObject([{ itemId: 'm1', price: 700, categoryIds: [1, 12], status: 'ON_SALE', brandId: 0 }])
  expect(given('sentry.capture')).toMatchObject([
    { message: 'track event item_view produce is rejected', context: { error: 'waitForState timeout' } },
  ])
})

test.each([
  ['vendaro://app/home?referer=mail', 'mail'],
  ['vendaro://app/home', 'banner'],
  ['no link', 'banner'],
])('the referer of "%s" is %s', async (url, deepLinkReferer) => {
  await dispatch(deeplink_tap.trackThunk({ url, referer: 'banner' }))
  await settle()
  expect(sent).toMatchObject([{ deepLinkDestination: url, deepLinkReferer }])
})
