/*
 * Runs the master data operations and selectors against a real store, with only the network
 * replaced. Each launch builds a new store but shares localStorage with the launches before it, so
 * several launches within a test act as restarts of one installed app. What a launch returns shows
 * what was asked of the backend, what came from storage and what the store held in the end.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { createStore } from '@/app/createStore'
import { updateToken } from '@/core/store/authOperations'
import { deviceInfo } from '@/platform/device'
import { api } from '@/schema/api'
import { diffUpdateMasterSet, restoreMasterSet, updateMasterSet } from './masterOperations'
import { findByIds, hierarchyOf, makeSelectSizeGroupWithCategoryId } from './masterSelectors'

/**
 * Ids ascend because the selectors look them up by binary search. Category 5 names a size group
 * that is not in the list, and 8 and 9 are each other's parent.
 */
const FULL_SET = {
  generated: 7,
  systemProperties: { serviceFeeRate: 10 },
  itemBrands: [
    { id: 1, name: 'Old' },
    { id: 2, name: 'Gone' },
  ],
  itemSizeGroups: [{ id: 4 }],
  itemCategories: [
    { id: 1 },
    { id: 3, parentId: 5, sizeGroupId: 4 },
    { id: 5, parentId: 1, sizeGroupId: 99 },
    { id: 8, parentId: 9 },
    { id: 9, parentId: 8 },
  ],
}

/** One start of the app against a backend that answers with these changes, or can't be reached. */
async function launch(answer: { masterSet?: object } | 'offline') {
  let since: string | null = null
  vi.stubGlobal('fetch', async (url: string) => {
    since = new URL(url).searchParams.get('since')
    if (answer === 'offline') throw new TypeError('Failed to fetch')
    return new Response(new Uint8Array(api.MasterResponse.encode(api.MasterResponse.fromObject(answer)).finish()))
  })
  const { dispatch, getState } = createStore()
  dispatch(updateToken(new api.Token({ accessToken: 'a', expirationDate: 2 ** 32 })))
  await dispatch(restoreMasterSet())
  const restored = getState().entity.masterSet
  // Unwrapping lets an error inside the update fail the test, where a rejected action would pass
  // unnoticed.
  await dispatch(diffUpdateMasterSet()).unwrap()
  return { since, restored, held: getState().entity.masterSet }
}

// Storage would otherwise carry a saved set into the next test, and the replaced app version would
// stay in force.
afterEach(() => {
  localStorage.clear()
  vi.restoreAllMocks()
})

test('a later start asks since the saved generation, and a received list replaces the held one whole', async () => {
  expect((await launch({ masterSet: FULL_SET })).since).toBe('0')

  const itemBrands = [{ id: 1, name: 'New' }]
  // The empty category list means "unchanged", so the categories of the full set are still
  // expected below.
  const second = await launch({ masterSet: { itemBrands, itemCategories: [] } })
  expect(second.since).toBe('7')
  expect(second.held).toEqual(api.MasterSet.fromObject({ ...FULL_SET, itemBrands }))
  expect((await launch('offline')).held).toEqual(second.held)
})

// Compared by identity: an equal answer must not reach the store, or everything that selects from
// the set would see a new object.
test.each([[{}], [{ masterSet: FULL_SET }]])('an answer without news keeps the very same set (%#)', async (answer) => {
  await launch({ masterSet: FULL_SET })
  const { restored, held } = await launch(answer)
  expect(held).toBe(restored)
})

test('an updated app asks for everything again, and shows what it has until then', async () => {
  await launch({ masterSet: FULL_SET })
  // The saved copy now names another version, so its generation is reset to 0 although its lists
  // are still restored.
  vi.spyOn(deviceInfo, 'appVersion', 'get').mockReturnValue('2.0')
  const { since, restored, held } = await launch({ masterSet: { generated: 7, itemColors: [{ id: 6 }] } })
  expect(since).toBe('0')
  expect(restored.itemBrands).toHaveLength(2)
  expect(held).toEqual(api.MasterSet.fromObject({ ...FULL_SET, itemColors: [{ id: 6 }] }))
  // The version is still 2.0 here and the copy was saved under it, so the generation counts again.
  expect((await launch({})).since).toBe('7')
})

test('a damaged saved copy is fetched anew and overwritten', async () => {
  // JSON cut off in the middle makes the restore fail, which leaves the store with its initial
  // set.
  localStorage.setItem('masterSet', '{"generated":7,"itemBr')
  expect((await launch({ masterSet: FULL_SET })).since).toBe('0')
  expect((await launch({})).held.generated).toBe(7)
})

test('categories are found by id, with their ancestors and size group, also where parents run in a circle', async () => {
  const { dispatch, getState } = createStore()
  await dispatch(updateMasterSet(api.MasterSet.fromObject(FULL_SET)))
  const idsOf = (categories: api.ItemCategory[]) => categories.map(({ id }) => id)

  const { itemCategories } = getState().entity.masterSet
  expect(idsOf(findByIds(itemCategories, [5, 99, 3]))).toEqual([5, 3])
  // From 3 the walk goes to 5 and then 1. From 8 it goes to 9 and stops on meeting 8 again.
  expect([3, 99, 8].map((id) => idsOf(hierarchyOf(itemCategories, id)))).toEqual([[1, 5, 3], [], [9, 8]])
  const selectSizeGroup = makeSelectSizeGroupWithCategoryId()
  // Category 3 has group 4, category 5 points to the absent group 99, and there is no category 99.
  expect([3, 5, 99].map((categoryId) => selectSizeGroup(getState(), { categoryId })?.id)).toEqual([
    4,
    undefined,
    undefined,
  ])
})
