/*
 * Runs the preference operations through real app stores on top of `localStorage`, which is
 * emptied before each test. A new store stands for a new start of the app, so what it restores has
 * to come from what was saved. Several tests start operations without waiting in between, to show
 * that overlapping changes to one key all count.
 */
import { beforeEach, expect, test } from 'vitest'
import { createStore } from '@/app/createStore'
import { logout, updateCurrentUser } from '@/core/store/authOperations'
import { restoreDeviceCerts } from '@/core/store/deviceCertOperations'
import { api } from '@/schema/api'
import { incrementGoalsCompletedCount, restoreGoals, setGoalCompletedId } from './goalPreferences'
import { restoreInvitationCode, updateInvitationCode } from './invitationPreferences'
import { addRecentSticker, restoreRecentStickers } from './stickerPreferences'

const signIn = (id: string) => updateCurrentUser(new api.User({ id }))

beforeEach(() => localStorage.clear())

test('each user has their own twenty recent stickers, newest first and each once', async () => {
  const { dispatch } = createStore()
  const recentIds = async () => (await dispatch(restoreRecentStickers()).unwrap()).map(({ id }) => Number(id))
  const send = (...ids: number[]) =>
    Promise.all(ids.map((id) => dispatch(addRecentSticker(api.Sticker.fromObject({ id })))))
  const oneTo21 = Array.from({ length: 21 }, (_, index) => index + 1)

  dispatch(signIn('a'))
  // After 1 to 21 the list holds 21 down to 2, as 1 has fallen off the end. Sending 5 again moves
  // it to the front, so there are still twenty.
  await send(...oneTo21, 5)
  await dispatch(logout())
  // Signed out there is no list to show, yet the stored one survives and is back when 'a' signs in
  // again below.
  expect(await recentIds()).toEqual([])
  dispatch(signIn('b'))
  await send(99)
  expect(await recentIds()).toEqual([99])
  dispatch(signIn('a'))
  expect(await recentIds()).toEqual([5, ...oneTo21.filter((id) => id !== 1 && id !== 5).reverse()])
})

test('the completed goals of all who use the phone are counted and remembered', async () => {
  const { dispatch } = createStore()
  // All four operations start before any has finished, so a count that was read too early would
  // end at 1 and one of the ids would be missing.
  await Promise.all(
    [5, 3].flatMap((id) => [dispatch(incrementGoalsCompletedCount()), dispatch(setGoalCompletedId(id))]),
  )
  expect(await dispatch(restoreGoals()).unwrap()).toEqual({ goalsCompletedCount: 2, goalCompletedIds: [5, 3] })
})

test('an invitation code waits for somebody who is signed out, until it is cleared', async () => {
  async function restoredCode(userId?: string) {
    const { dispatch, getState } = createStore()
    if (userId) dispatch(signIn(userId))
    await dispatch(restoreInvitationCode())
    return getState().invitation.invitationCode
  }
  await createStore().dispatch(updateInvitationCode('FRIEND'))
  // The signed-in restore runs first, so this also shows that it leaves the code in place for the
  // signed-out one.
  expect([await restoredCode('a'), await restoredCode()]).toEqual([undefined, 'FRIEND'])
  await createStore().dispatch(updateInvitationCode(null))
  expect(await restoredCode()).toBeUndefined()
})

test('a new phone makes one certificate and keeps it', async () => {
  const restore = () => createStore().dispatch(restoreDeviceCerts()).unwrap()
  // Both restores start while nothing is stored, and still have to agree on one certificate.
  const [[first], [second]] = await Promise.all([restore(), restore()])
  expect(first).toMatch(/^[0-9A-F]{32}$/)
  expect([second, (await restore())[0]]).toEqual([first, first])
})
