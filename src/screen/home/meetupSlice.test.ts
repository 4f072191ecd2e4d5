/*
 * Runs the meetup slice inside a started test app, with thunks that reach a test backend. The
 * tests check whose area counts, that paging gathers the full list, and that nothing of an old
 * area survives a change. `control` holds or drops answers and shows which requests have come in.
 */
import { expect, test } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { getDeliverAddresses, setDefaultDeliverAddress } from '@/core/api/endpoints/address'
import { getMeetupHome } from '@/core/api/endpoints/home'
import { selectPreferredZipCode } from '@/core/delivery/preferredZipCodeSlice'
import { updateUserPreferredMeetupHomeDistance, updateUserPreferredZipCode } from '@/core/preferences/meetupPreferences'
import { api, type Fields } from '@/schema/api'

const load = (fields: Fields<api.HomeMeetupRequest>) => getMeetupHome({ request: new api.HomeMeetupRequest(fields) })

test("the answer's area stands in until the user has signed in, moved or chosen one", async () => {
  const { dispatch, getState, signIn } = await startTestApp()
  // The request names no area, so the answer supplies it; the slice takes the largest distance on
  // offer, here 100.
  await dispatch(load({}))
  expect([selectPreferredZipCode(getState()), getState().meetup.distanceLimit]).toEqual(['94103', 100])
  await signIn('ana@example.com')
  expect(selectPreferredZipCode(getState())).toBeUndefined()
  await dispatch(load({}))
  const { addresses } = await dispatch(getDeliverAddresses()).unwrap()
  // An address that is not yet the default is picked, so the call really moves the user. The ZIP
  // code from the last answer must then be gone.
  await dispatch(setDefaultDeliverAddress({ id: addresses.find(({ isDefault }) => !isDefault)?.id ?? 0 })).unwrap()
  expect(selectPreferredZipCode(getState())).toBeUndefined()

  await dispatch(updateUserPreferredZipCode('10001'))
  await dispatch(updateUserPreferredMeetupHomeDistance(5))
  // This answer must not displace the choice: the slice fills the limit only while it is unset, so
  // 5 stays.
  await dispatch(load({}))
  expect([selectPreferredZipCode(getState()), getState().meetup.distanceLimit]).toEqual(['10001', 5])
})

test('pages hold all that others sell within the distance, and a late page of the old area is dropped', async () => {
  const { dispatch, getState, control } = await startTestApp({ signedInAs: 'ana@example.com' })
  const held = () => getState().meetup.items
  // Works out the expected ids from the backend's own items, leaving out those of the signed-in
  // user. Both sides are sorted, so the order of the rows is not tested.
  const onSaleIn = async (...zipCodes: string[]) =>
    (await control.findItems({ status: 'ON_SALE' }))
      .filter((item) => zipCodes.includes(item.zipCode) && String(item.sellerId) !== getState().auth.currentUserID)
      .map(({ id }) => id)
      .sort()

  await dispatch(load({ defaultZipCode: '94103', distanceLimit: 5, length: 30 }))
  const startKey = held().nextKey
  // Proves that 30 rows are not the whole list, so the loop below really pages.
  expect(startKey).toBeDefined()
  // `unwrap` throws when a page fails; otherwise the key would stay the same and the loop would
  // not end.
  while (held().nextKey) await dispatch(load({ startKey: held().nextKey, length: 30 })).unwrap()
  // The distance of 5 around 94103 also takes in 94110.
  expect(held().rows.toSorted()).toEqual(await onSaleIn('94103', '94110'))

  await dispatch(load({ defaultZipCode: '94103', distanceLimit: 5, length: 30 }))
  // Clears the earlier requests, so the poll below counts only the late page.
  await control.clearLogs()
  await control.addFault({ kind: 'hold', path: '/v1/home/meetup', times: 1 })
  const latePage = dispatch(load({ startKey: held().nextKey }))
  // Waits until the late page has reached the backend. Otherwise the one hold could catch the next
  // load instead.
  await expect.poll(() => control.requests({ path: '/v1/home/meetup' })).toHaveLength(1)
  await dispatch(load({ defaultZipCode: '60601', length: 100 }))
  await control.releaseAnswers()
  await latePage
  // The released page belongs to 94103 and must add no rows to the list of 60601.
  expect(held().rows.toSorted()).toEqual(await onSaleIn('60601'))
  expect(getState().meetup.data?.locationComponent.locationText?.string).toBe('Chicago, IL')
})

test('a ZIP code chosen anywhere ends the old city, also when the reload fails', async () => {
  const { dispatch, getState, control } = await startTestApp()
  await dispatch(load({}))
  await dispatch(updateUserPreferredZipCode('60601'))
  // The list is emptied by the choice itself, before any reload.
  expect(getState().meetup.items.status).toBe('idle')

  await control.addFault({ kind: 'drop', path: '/v1/home/meetup' })
  await dispatch(load({ defaultZipCode: '60601' }))
  // The failed load names no city, so the ZIP code stands in as the location text, above an empty
  // list.
  expect(getState().meetup).toMatchObject({
    items: { status: 'failed', rows: [] },
    data: { locationComponent: { locationText: { string: '60601' } } },
  })
})
