import { AppState } from 'react-native'
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { getUserSelf } from '@/core/api/endpoints/user'
import { postConsent } from '@/core/api/endpoints/userAgreement'
import { updateReferralWelcomeDialogViewed } from '@/core/preferences/invitationPreferences'
import { logout } from '@/core/store/authOperations'
import { makeSelectCurrentUserSelf, selectCurrentUser } from '@/core/store/currentUserSelectors'
import { storeRegistry } from '@/core/store/storeRegistry'
import { requestPushPermissions } from '@/core/store/systemOperations'
import { keyValueStore } from '@/platform/keyValueStore'
import { standInControl } from '@/platform/stand-in/control'
import { api } from '@/schema/api'
import { loadHomePage } from '@/screen/home/homeOperations'
import { startBindings } from './startBindings'
import { startTestApp, type TestApp } from './testApp'

const ANA = 'ana@example.com'
const BEN = 'ben@example.com'

const ownEmail = (app: TestApp) => makeSelectCurrentUserSelf()(app.getState())?.email

async function startAsAna() {
  const app = await startTestApp({ signedInAs: ANA, withBindings: true })
  await expect.poll(() => ownEmail(app)).toBe(ANA)
  await expect.poll(() => app.getState().cart.sortedCartItemIds).not.toEqual([])
  return app
}

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('a second start asks for no token, sends the held master generation and is no first launch', async () => {
  const app = await startTestApp({ withBindings: true })
  await expect.poll(() => localStorage.getItem('masterSet')).not.toBeNull()
  const { generated } = app.getState().entity.masterSet
  await app.restart()

  const masterQueries = async () => (await app.control.requests({ path: '/v1/master' })).map(({ query }) => query)
  await expect.poll(masterQueries).toEqual([{ since: '0' }, { since: String(generated) }])
  await expect
    .poll(async () => (await app.control.events()).map(({ eventId }) => eventId).sort())
    .toEqual(['app_first_launch', 'app_launch', 'app_launch'])
  expect(await app.control.requests({ path: '/v1/token' })).toHaveLength(1)
})

test.each([
  ['failed', 'is asked again after a minute', 500, 2],
  ['brought nothing', 'is not asked again', 200, 1],
])('a backend whose first master data %s %s', async (_, __, status, count) => {
  const app = await startTestApp()
  const send = globalThis.fetch
  const asked = vi.fn()
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (...call) => {
    if (!String(call[0]).includes('/v1/master')) return send(...call)
    asked()
    return asked.mock.calls.length > 1 ? send(...call) : new Response(null, { status })
  })
  onTestFinished(startBindings(storeRegistry.get()))
  await expect.poll(() => asked.mock.calls).toHaveLength(1)

  async function browse() {
    // The second page arrives after whatever the first one's items have set off.
    await app.dispatch(loadHomePage(api.HomeTab.FOR_YOU))
    await app.dispatch(loadHomePage(api.HomeTab.FOR_YOU))
  }
  await browse()
  expect(asked).toHaveBeenCalledOnce()
  vi.setSystemTime(Date.now() + 61_000)
  await browse()
  expect(asked).toHaveBeenCalledTimes(count)
})

test('a signed-in user is known before the first screen, even when the launch cannot be counted', async () => {
  const app = await startTestApp({ signedInAs: ANA })
  const { get } = keyValueStore
  vi.spyOn(keyValueStore, 'get').mockImplementation((key) =>
    key === 'launchCount' ? Promise.reject(new Error('Broken')) : get(key),
  )
  await app.restart()

  expect(selectCurrentUser(app.getState())?.name).toBe('Ana Rivera')
})

test('the app’s badge adds up unread chats, unread cards and to-dos, follows a push, and a sign-out takes the user’s share off', async () => {
  const app = await startAsAna()
  const card = (id: string, created: number, more?: object) => ({ id, created, type: 'Classic', ...more })
  const answer = [
    card('replaced', 1, { extras: { group_id: 'g' } }),
    card('read', 2, { viewed: true }),
    card('unread', 3, { extras: { group_id: 'g' } }),
    card('invalid', 4, { updated: null }),
  ]
  standInControl.set('braze.getContentCards', { answer })
  standInControl.emit('braze.contentCardsUpdated')
  const iconBadge = () => standInControl.records('notifications.setBadgeCount').at(-1)?.given

  await expect.poll(() => app.getState().braze.contentCards.map(({ id }) => id)).toEqual(['unread', 'read'])
  // Ana has two unread chats and eight to-dos.
  await expect.poll(iconBadge).toEqual({ count: 11 })
  const { id: itemId } = await app.control.listItem({ seller: BEN, name: 'Brass lamp' })
  await app.control.writeMessages({ from: BEN, to: ANA, itemId, texts: ['Still interested?'] })
  standInControl.emit('messaging.message', {})
  await expect.poll(iconBadge).toEqual({ count: 12 })
  await app.dispatch(logout())
  await expect.poll(iconBadge).toEqual({ count: 1 })
})

test('the answer to the system’s question about tracking is reported', async () => {
  const { control } = await startTestApp({ withBindings: true })
  standInControl.emit('adjust.trackingAuthorization', 'denied')
  const reports = async () =>
    (await control.events({ eventId: 'app_tracking_authorization_update' })).map(({ fields }) => fields)
  await expect.poll(reports).toMatchObject([{ trackingAuthorizationStatus: 'denied' }])
})

test('a sign-out needs no backend, and the next user meets nothing of the first', async () => {
  const app = await startAsAna()
  await app.dispatch(updateReferralWelcomeDialogViewed(true))
  const own = ['recentSearches', 'localPartnerToS.Swift', 'userPreferredZipcode', 'searchFilterSizePresets.1']
  for (const key of own) localStorage.setItem(key, 'true')
  await app.control.addFault({ kind: 'drop' })

  const anasToken = app.getState().auth.token?.accessToken
  const signOut = app.dispatch(logout())
  // Not the backend's log: what was sent before the sign-out can reach it at any time.
  const sent = vi.spyOn(globalThis, 'fetch')
  expect(app.getState().auth).toMatchObject({ token: undefined, currentUserID: undefined })
  await signOut.unwrap()
  expect(['token', 'currentUser', ...own].filter((key) => localStorage.getItem(key))).toEqual([])
  expect(app.getState()).toMatchObject({ cart: { sortedCartItemIds: [] } })
  expect(JSON.stringify(app.getState())).not.toContain(ANA)

  await app.control.clearFaults()
  const { token } = await app.signIn(BEN)
  await expect.poll(() => ownEmail(app)).toBe(BEN)
  const senders = sent.mock.calls.map(([, init]) => new Headers(init?.headers).get('Authorization'))
  expect(senders).toContain(`Bearer ${token.accessToken}`)
  expect(senders).not.toContain(`Bearer ${anasToken}`)
  expect(app.getState().invitation.referralWelcomeDialogViewed).toBe(true)
})

test('a sign-in over another user forgets that one', async () => {
  const app = await startAsAna()
  await app.control.addFault({ kind: 'drop' })
  await app.signIn(BEN)

  expect(app.getState().cart.sortedCartItemIds).toEqual([])
  expect(app.getState().entity.userSelfs).toEqual({})
})

test.each([
  ['answer', false],
  ['app-wide refusal', true],
])('a late %s for the last user ends as aborted and changes nothing', async (_, isRefused) => {
  const app = await startTestApp({ signedInAs: ANA })
  await app.control.setMaintenance(isRefused)
  await app.control.addFault({ kind: 'hold', times: 1 })
  const late = app.dispatch(getUserSelf())
  await expect.poll(() => app.control.requests()).toHaveLength(1)
  await app.dispatch(logout())
  await app.signIn(BEN)
  await app.control.setMaintenance(false)
  await app.control.releaseAnswers()
  await app.dispatch(getUserSelf()).unwrap()

  expect(await late).toMatchObject({ meta: { aborted: true } })
  expect(Object.keys(app.getState().entity.userSelfs)).toEqual(['1002'])
  expect(app.getState().system.globalException).toBeUndefined()
})

test('once push is permitted, the token is sent at each start, change of user and consent, also for nobody', async () => {
  let returnToApp = () => {}
  vi.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    returnToApp = () => listener('active')
    return { remove() {} }
  })
  const app = await startTestApp({ withBindings: true })
  await expect.poll(() => app.getState().system.pushNotifications.permissionStatus).toBeDefined()
  standInControl.set('notifications.getPermission', { answer: 'authorized' })
  const senders = async () => (await app.control.requests({ path: '/v1/push/token' })).map(({ userId }) => userId)

  await app.restart()
  await expect.poll(senders).toEqual([undefined])
  await app.signIn(ANA)
  await expect.poll(senders).toEqual([undefined, '1001'])
  await app
    .dispatch(
      postConsent({ request: new api.ConsentUserAgreementRequest({ kinds: ['terms_of_service', 'privacy_policy'] }) }),
    )
    .unwrap()
  await expect.poll(senders).toEqual([undefined, '1001', '1001'])
  await app.restart()
  await expect.poll(senders).toEqual([undefined, '1001', '1001', '1001'])

  // A sign-out without a connection is made up for at the next return, and no other return sends anything.
  await app.dispatch(getUserSelf()).unwrap()
  returnToApp()
  await app.control.addFault({ kind: 'drop', path: '/v1/push/token', times: 1 })
  await app.dispatch(logout())
  await expect.poll(senders).toEqual([undefined, '1001', '1001', '1001', undefined])
  returnToApp()
  await expect.poll(senders).toEqual([undefined, '1001', '1001', '1001', undefined, undefined])
  expect(standInControl.records('notifications.dismissAll')).toHaveLength(1)
})

test('a newly granted push permission is reported, and the token is handed over', async () => {
  const app = await startAsAna()
  await app.dispatch(requestPushPermissions({ checkOnly: true }))
  await app.dispatch(requestPushPermissions({ checkOnly: false }))

  await expect.poll(() => app.control.requests({ path: '/v1/push/token' })).toHaveLength(1)
  await expect
    .poll(() => app.control.events({ eventId: 'app_push_permission_update' }))
    .toMatchObject([{ fields: { pushAuthorizationStatus: 'authorized' } }])
})
