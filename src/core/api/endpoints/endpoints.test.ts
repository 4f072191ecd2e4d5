/*
 * Checks what the endpoints really send: method, address and body, when a request is held back,
 * and how long it may take. Each test builds a real store over a stubbed `fetch`, so a dispatched
 * call runs through the thunk, the address and the encoding before it is written down.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { createStore } from '@/app/createStore'
import { updateCurrentUser, updateToken } from '@/core/store/authOperations'
import type { AppDispatch } from '@/core/store/types'
import { api, type Message } from '@/schema/api'
import { encodeProtobuf } from '../encode'
import { lookupAddress } from './address'
import { openCart, removeFromCart } from './cart'
import { getChatMessages, openChat } from './chat'
import { getHome, getHomeBrowse, getHomeRecommendedItems } from './home'
import { getItem, getItemDetails } from './item'
import { getItems } from './items'
import { getItemOrderInfo, getLocalItemsEligible } from './local'
import { getFollowingItems } from './me'
import { updateNewListerOnboarding } from './newListerOnboarding'
import { getOrder } from './order'
import { getPaymentMethods, setDefaultPaymentMethod } from './payment'
import { fetchProfileSellingTab } from './profile'
import { deleteSearchCondition, getSearchConditions, getSearchContents, getSearchHashtags } from './search'
import { checkShippingTracking } from './shipping'
import { uploadPhoto } from './temp'
import { unfollowUser, verificationFinish } from './user'

/**
 * `line` is the method and the address from `/v1/` on, as in 'GET /v1/home?tab=4'.
 */
type Sent = { line: string; body: unknown }

/** A store with a good token, whose requests are written down and answered by `answer`. */
function setUp(answer = async (_: RequestInit) => new Response()) {
  // Made anew for each store, so no test sees the requests of another.
  const sent: Sent[] = []
  vi.stubGlobal('fetch', (url: string, init: RequestInit) => {
    // Cutting at `/v1/` keeps the host out of the expected lines. The request is noted before it
    // is answered, so it counts even if the answer never comes.
    sent.push({ line: `${init.method} ${url.slice(url.indexOf('/v1/'))}`, body: init.body })
    return answer(init)
  })
  const { dispatch } = createStore()
  // The token has to be good for the whole test: a renewal would be a request too and would show
  // up in `sent`.
  dispatch(updateToken(new api.Token({ accessToken: 'a', expirationDate: 2 ** 32 })))
  return { dispatch, sent }
}

// Runs after a failed test as well, so neither the stubbed `fetch` nor the fake clock reaches the
// next one.
afterEach(() => {
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

/**
 * Shared by the chat rows, which add their own fields to it.
 */
const chat = { itemId: 'm1', guestId: '7' }
const search = new api.SearchRequest({ limit: 5 })
const entries = new api.DeleteCartEntriesRequest()
const criteria = new api.SearchCriteria({ keyword: 'hat' })

// Each row holds the expected line, the call, and the message expected as body, if there is one.
// The rows pin down the edge cases: 0, false and an empty string are sent, as in `categoryId=0`
// and `context=`, while undefined is left out. An id can't leave its place in the path: '../me?x'
// becomes `..%2Fme%3Fx`. `getSearchConditions()` sends `sort=0`, but with `{}` it sends no sort.
// Fields for the reducers, such as `isManualRefresh`, must not appear.
test.each<[string, (dispatch: AppDispatch) => unknown, Message?]>([
  ['GET /v1/home?tab=4', (d) => d(getHome({ tab: api.HomeTab.FOR_YOU }))],
  ['GET /v1/home/recommended_items', (d) => d(getHomeRecommendedItems())],
  ['GET /v1/home/browse?categoryId=0', (d) => d(getHomeBrowse(0))],
  ['GET /v1/search/conditions?sort=0', (d) => d(getSearchConditions())],
  ['GET /v1/search/conditions', (d) => d(getSearchConditions({}))],
  ['DELETE /v1/search/condition/5', (d) => d(deleteSearchCondition({ id: 5 }))],
  [
    'POST /v1/search/content',
    (d) => d(getSearchContents({ request: search })),
    new api.GetSearchContentRequest({ searchRequest: search }),
  ],
  [
    'POST /v1/search/hashtags',
    (d) => d(getSearchHashtags({ keyword: 'hat', searchId: 's' })),
    new api.SearchHashtagsRequest({ query: 'hat' }),
  ],
  ['GET /v1/items?ids=b%2Ca', (d) => d(getItems({ ids: ['b', 'a'] }))],
  ['GET /v1/item/..%2Fme%3Fx', (d) => d(getItem({ id: '../me?x' }))],
  ['GET /v1/item/m1/details?pageToken=p', (d) => d(getItemDetails({ id: 'm1', nextPageToken: 'p' }))],
  ['POST /v1/new_lister_onboard', (d) => d(updateNewListerOnboarding()), new api.PostNewListerOnboardRequest()],
  [
    'GET /v1/shipping/check_tracking_number?carrier=UPS&trackingNumber=1Z',
    (d) => d(checkShippingTracking({ carrierName: 'UPS', trackingNumber: '1Z' })),
  ],
  [
    'GET /v1/local/item/m1/order?is_offer=false&offerPrice=9',
    (d) => d(getItemOrderInfo({ itemId: 'm1', isOffer: false, offerPrice: 9, checkoutId: 'c' })),
  ],
  ['GET /v1/local/items/eligible?sort_by=shipping_fee&pageId=2', (d) => d(getLocalItemsEligible({ pageId: 2 }))],
  ['GET /v1/local/items/eligible?sort_by=price', (d) => d(getLocalItemsEligible({ sort_by: 'price' }))],
  ['POST /v1/cart/open', (d) => d(openCart()), new api.CartOpenRequest({ isServerSideCart: true })],
  ['DELETE /v1/cart/entries', (d) => d(removeFromCart({ data: entries })), entries],
  [
    'GET /v1/order/m1?checksum=c&useBalanceAmount=0&offer_price=9&coupon_id=3',
    (d) => d(getOrder({ itemId: 'm1', checksum: 'c', useBalanceAmount: 0, offerPrice: 9, couponId: 3 })),
  ],
  [
    'PUT /v1/payment/methods/card/2/default',
    (d) => d(setDefaultPaymentMethod({ method: 'card', cardSequenceNo: '2' })),
  ],
  ['GET /v1/address/lookup?zip_code1=94103', (d) => d(lookupAddress({ zipCode1: '94103' }))],
  ['GET /v1/chat/open?item_id=m1&guest_id=7&context=', (d) => d(openChat({ ...chat, context: '', recipientId: '8' }))],
  ['GET /v1/chat/messages?item_id=m1&guest_id=7', (d) => d(getChatMessages({ ...chat, isManualRefresh: true }))],
  [
    'GET /v1/chat/messages?item_id=m1&guest_id=7&default_zip_code=94103&pager_id=12',
    (d) => d(getChatMessages({ ...chat, oldestMessageId: 12, userPreferredZipCode: '94103' })),
  ],
  ['GET /v1/profile/selling?pageToken=p&tab=1', (d) => d(fetchProfileSellingTab({ tab: 1, nextPageToken: 'p' }))],
  [
    'POST /v1/me/following_items',
    (d) => d(getFollowingItems({ searchCriteria: criteria, isInitialLoad: true })),
    new api.FollowingItemsRequest({ criteria, useDefaultSearchCriteria: true }),
  ],
  [
    'DELETE /v1/users/8/follow',
    (d) => d(unfollowUser({ userId: '8', currentUserId: '7' })),
    new api.UnFollowRequest({ userID: '8' }),
  ],
  [
    'POST /v1/users/self/sms/verification/3/finish',
    (d) => d(verificationFinish({ id: 3, code: '1234' })),
    new api.CreateSmsUserRequest({ captcha: '1234' }),
  ],
])('sends %s', async (line, run, message) => {
  const { dispatch, sent } = setUp()
  await run(dispatch)
  // Compares the whole list, so a second request fails the test as well. The body is compared as
  // encoded bytes; a row without a message expects none.
  expect(sent).toEqual([{ line, body: message && encodeProtobuf(message) }])
})

test('payment methods are asked for only once somebody is signed in', async () => {
  const { dispatch, sent } = setUp()
  // A call stopped by its condition still ends in an action, marked by `condition: true` in its
  // meta, and nothing may have been sent.
  expect((await dispatch(getPaymentMethods())).meta).toMatchObject({ condition: true })
  expect(sent).toEqual([])

  dispatch(updateCurrentUser(new api.User({ id: '7' })))
  // The same call now goes through. The stubbed answer has no body, which still decodes into a
  // message of the right class.
  expect((await dispatch(getPaymentMethods())).payload).toBeInstanceOf(api.PaymentMethodResponse)
})

test('a photo upload gets a minute where other calls get twenty seconds', async () => {
  // Has to come before the calls, so that their timeouts are set on the fake clock.
  vi.useFakeTimers()
  // This answer never comes: the promise ends only when the request's signal aborts, so the
  // timeout alone decides when a call is over.
  const { dispatch } = setUp(({ signal }) => new Promise((_, reject) => signal?.addEventListener('abort', reject)))
  // Filled in the order in which the calls end, not in which they start.
  const ended: string[] = []
  dispatch(uploadPhoto({ data: new api.PhotoUploadRequest() })).then(() => ended.push('upload'))
  dispatch(openCart()).then(() => ended.push('cart'))

  // `openCart` may be repeated, but even two tries of twenty seconds make 40, well below 59. The
  // upload still has a second left.
  await vi.advanceTimersByTimeAsync(59_000)
  expect(ended).toEqual(['cart'])
  // 59 + 5 = 64 seconds, just past the upload's minute; a second try of a minute wouldn't be over
  // by then.
  await vi.advanceTimersByTimeAsync(5_000)
  expect(ended).toEqual(['cart', 'upload'])
})
