/*
 * Runs the category and size presses against a started test app and reads the results back through
 * the filter selectors. openFilters starts a search with empty criteria and returns helpers bound
 * to it; press looks a category up by name among the rows listed at that moment, so a test must
 * open the parents first. The presses in a test build on one another, and their order matters. The
 * status cases at the end need no app.
 */
import { expect, test } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { searchActions } from '@/core/search/state/searchSlice'
import { api } from '@/schema/api'
import {
  makeSelectCategoriesSelection,
  makeSelectSizesSelection,
  selectedStatusOf,
  selectFilterCriteria,
} from '../filterSelectors'
import { pressCategory, pressSize } from './filterOperations'

const id = 'search'
const { ON_SALE, SOLD_OUT, TRADING, STOP } = api.Item.Status

async function openFilters() {
  const app = await startTestApp({ withBindings: true })
  // The categories are not there at once after the start; without this wait the first press could
  // find nothing listed and throw.
  await expect.poll(() => app.getState().entity.masterSet.itemCategories.length).toBeGreaterThan(0)
  app.dispatch(searchActions.start(id))
  app.dispatch(searchActions.updateCriteria({ id, criteria: new api.SearchCriteria() }))

  const criteria = () => selectFilterCriteria(app.getState(), { id })
  // Builds a new selector on each call, so no earlier listing is remembered between presses.
  const listed = () => makeSelectCategoriesSelection()(app.getState(), { id })
  const sizes = () => makeSelectSizesSelection()(app.getState(), { id })

  /** Answers the names of the categories that are chosen afterwards. */
  async function press(name: string) {
    const entry = listed().find(({ category }) => category.name === name)
    if (!entry) throw new Error(`${name} is not listed`)
    await app.dispatch(pressCategory({ id, entry }))
    return listed()
      .filter(({ category }) => criteria().categoryId.includes(category.id))
      .map(({ category }) => category.name)
      .sort()
  }
  return { ...app, criteria, listed, sizes, press }
}

test('leaves are chosen together, every other category alone, and the last leaf steps up to its parent', async () => {
  const { press, listed } = await openFilters()
  expect(await press('Women')).toEqual(['Women'])
  expect(await press('Shoes')).toEqual(['Shoes'])
  const shoeRows = listed()
  // Women and Shoes form the path at depths 0 and 1; the children of Shoes follow at depth 2.
  expect(shoeRows.map(({ depth }) => depth).slice(0, 4)).toEqual([0, 1, 2, 2])

  expect(await press('Boots')).toEqual(['Boots'])
  // Choosing a leaf must not move the rows, because the path still ends at its parent.
  expect(listed()).toEqual(shoeRows)
  expect(await press('Heels')).toEqual(['Boots', 'Heels'])
  expect(await press('Boots')).toEqual(['Heels'])
  // Heels was the last leaf left, so its parent Shoes takes its place.
  expect(await press('Heels')).toEqual(['Shoes'])

  await press('Boots')
  await press('Heels')
  // A category with children replaces both chosen leaves, and the list folds back to the children
  // of Women.
  expect(await press('Women')).toEqual(['Women'])
  expect(listed().map(({ category }) => category.name)).not.toContain('Boots')
})

test('unticking the last size chooses its group again; a ticked size comes back with the next category', async () => {
  const { press, criteria, sizes, dispatch } = await openFilters()
  expect(sizes().sizes).toEqual([])
  for (const name of ['Women', 'Shoes', 'Boots']) await press(name)
  // The group is read from the criteria, where choosing the categories has put it.
  const [sizeGroupId = 0] = criteria().sizeGroupId
  const [first = 0, second = 0] = sizes().sizes.map((size) => size.id)

  dispatch(pressSize({ id, sizeId: first, sizeGroupId }))
  // A chosen size stands in for its group, so the group list is empty while one is ticked.
  expect(criteria()).toMatchObject({ sizeId: [first], sizeGroupId: [] })
  dispatch(pressSize({ id, sizeId: first, sizeGroupId }))
  expect(criteria()).toMatchObject({ sizeId: [], sizeGroupId: [sizeGroupId] })

  // This tick is also stored as a preset, which outlives the category reset and is found again
  // when a category of the same size group is pressed. The first size was unticked before, so the
  // second alone comes back.
  dispatch(pressSize({ id, sizeId: second, sizeGroupId }))
  dispatch(searchActions.resetCategory(id))
  for (const name of ['Women', 'Shoes']) await press(name)
  expect(criteria()).toMatchObject({ sizeId: [second], sizeGroupId: [] })
})

// ON_SALE with STOP is the case that shows 'forSale' needs ON_SALE alone.
test.each([
  [[ON_SALE], 'forSale'],
  [[ON_SALE, SOLD_OUT], 'sold'],
  [[TRADING], 'sold'],
  [[ON_SALE, STOP], 'any'],
  [[], 'any'],
])('the statuses %j select the chip "%s"', (status, chip) => {
  expect(selectedStatusOf(new api.SearchCriteria({ status }))).toBe(chip)
})
