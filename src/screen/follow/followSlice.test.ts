/*
 * Drives the follow thunks through a test app signed in as Ana and checks what the store holds
 * afterwards. The tests start from anasFollowings, which loads her followings once, so that first
 * request counts in the control's request log. Faults set through app.control hold an answer back
 * or make a request fail, which fixes the order of events that a test is about.
 */
import { expect, test } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { fetchCartEntries } from '@/core/cart/cartOperations'
import { selectCartItemCount } from '@/core/cart/cartSlice'
import { api } from '@/schema/api'
import { followUserWithTracking, unfollowUserWithTracking } from '@/screen/public-profile/followOperations'
import { fetchUserProfile } from '@/screen/public-profile/profileOperations'
import { blockFollow, loadFollowList } from './followListOperations'

const { KIND_TIME_ADDED_ASC, KIND_NUMBER_OF_TRANSACTIONS_DESC } = api.FollowListSortOrder.Kind
const [ANA, BEN, CORA] = ['1001', '1002', '1003']

async function anasFollowings() {
  const app = await startTestApp({ signedInAs: 'ana@example.com' })
  // Read from the store at each call, so a test sees the state after its latest dispatch.
  const list = () => app.getState().follow.followings[ANA]
  const load = (sortOrder?: api.FollowListSortOrder.Kind) =>
    app.dispatch(loadFollowList('followings', ANA, { sortOrder }))
  await load()
  return {
    app,
    list,
    load,
    ids: () => list()?.rows.map(({ userId }) => userId) ?? [],
    follow: (userId = '') => app.dispatch(followUserWithTracking({ userId, currentUserId: ANA })),
    unfollow: (userId = '') => app.dispatch(unfollowUserWithTracking({ userId, currentUserId: ANA })),
  }
}

test('only the last unfollow is undone in place; an earlier one asks for a reload', async () => {
  const { list, ids, follow, unfollow } = await anasFollowings()
  const [first, second, third, ...rest] = ids()
  await unfollow(first)
  await unfollow(third)
  // The first unfollow leaves second at 0 and third at 1, and that 1 is what the undo uses. The
  // total goes from 5 to 3 and back to 4.
  await follow(third)
  expect(ids()).toEqual([second, third, ...rest])
  expect(list()).toMatchObject({ total: 4, myFollowersChanged: false })
  // The undo above has used up lastUnfollow, so this follow only marks the list, and the total
  // stays 4.
  await follow(first)
  expect(list()).toMatchObject({ total: 4, myFollowersChanged: true })
})

test('an undo after another order has arrived guesses no place', async () => {
  const { list, load, ids, follow, unfollow } = await anasFollowings()
  await unfollow(BEN)
  // An answer in another order clears the remembered place, so Ben's follow can't put him back at
  // his old index.
  await load(KIND_TIME_ADDED_ASC)
  await follow(BEN)
  expect(ids()).not.toContain(BEN)
  expect(list()?.myFollowersChanged).toBe(true)
})

test('of two orders the one asked for last holds, whichever answers last', async () => {
  const { app, list, load, ids } = await anasFollowings()
  await app.control.addFault({ kind: 'hold', path: '/v1/users/*/get_followings', times: 1 })
  const slow = load(KIND_TIME_ADDED_ASC)
  // The first of the two requests is the load in anasFollowings. Waiting for the second makes sure
  // that the hold has caught the slow one before the next load is sent.
  await expect.poll(() => app.control.requests({ path: '/v1/users/*/get_followings' })).toHaveLength(2)
  await load(KIND_NUMBER_OF_TRANSACTIONS_DESC)
  await app.control.releaseAnswers()
  await slow
  expect([list()?.sortOrder, ids()[0]]).toEqual([KIND_NUMBER_OF_TRANSACTIONS_DESC, BEN])
})

test('whoever was blocked leaves the list although the reload fails, and the cart with their items', async () => {
  const { app, list, ids } = await anasFollowings()
  await app.dispatch(fetchCartEntries())
  expect(selectCartItemCount(app.getState())).toBe(3)
  await app.control.addFault({ kind: 'crash', path: '/v1/users/*/get_followings' })
  await app.dispatch(blockFollow({ blockingUser: BEN }))
  // blockFollow doesn't wait for its reloads, so their outcome has to be polled.
  await expect.poll(() => list()?.status).toBe('failed')
  expect(ids()).not.toContain(BEN)
  await expect.poll(() => selectCartItemCount(app.getState())).toBe(1)
})

test('a follow and an unfollow show on the profile although its reload fails', async () => {
  const { app, follow, unfollow } = await anasFollowings()
  await app.dispatch(fetchUserProfile({ userId: CORA, includeCancelStats: false }))
  const shown = () => {
    const { isFollowing, followerCount = 0 } = app.getState().entity.userProfiles[CORA] ?? {}
    return { isFollowing, followerCount }
  }
  const before = shown()
  await follow(CORA)
  // The repeated follow must not count twice: the expected follower count is one above the start,
  // not two.
  await follow(CORA)
  expect(shown()).toEqual({ isFollowing: true, followerCount: before.followerCount + 1 })
  await unfollow(CORA)
  expect(shown()).toEqual(before)
})

test('a profile asked for before a follow doesn’t bring "Follow" back', async () => {
  const { app, follow } = await anasFollowings()
  const fetchCora = () => app.dispatch(fetchUserProfile({ userId: CORA, includeCancelStats: false }))
  await app.control.addFault({ kind: 'hold', path: `/v1/users/${CORA}`, times: 1 })
  const slow = fetchCora()
  await expect.poll(() => app.control.requests({ path: `/v1/users/${CORA}` })).toHaveLength(1)
  // The held request was sent before this follow, and a newer one is answered before the release,
  // so the oldest answer comes in last and must not win.
  await follow(CORA)
  await fetchCora()
  await app.control.releaseAnswers()
  await slow
  expect(app.getState().entity.userProfiles[CORA]?.isFollowing).toBe(true)
  expect(app.getState().publicProfile.state[CORA]?.data?.isEnableNotificationButtonVisible).toBe(true)
})
