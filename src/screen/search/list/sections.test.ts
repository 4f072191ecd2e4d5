import { expect, test } from 'vitest'
import { api } from '@/schema/api'
import { arrayOfSize } from '@/util/lists'
import { buildSections, placeOf } from './sections'

const sectionsOf = (count: number, rowIndex: number) =>
  buildSections(
    {
      itemIds: arrayOfSize(count).map(String),
      meetupCarouselComponent: new api.ItemListComponent({ rowIndex }),
      components: [new api.CustomComponent()],
      relatedSearchItemIDs: ['a', 'b'],
    },
    3,
  )

test.each([
  [20, 0, ['item_list_component', 20]],
  [20, 2, [6, 'item_list_component', 14]],
  [20, 6, [18, 'item_list_component', 2]],
  [19, 6, [19, 'item_list_component']],
  [0, 0, ['empty']],
])('%i items around a carousel before row %i', (count, rowIndex, expected) => {
  const shape = sectionsOf(count, rowIndex).map((section) =>
    'itemIds' in section ? section.itemIds.length : section.kind,
  )
  expect(shape).toEqual([...expected, 2])
})

test.each([
  ['5', { paginationType: 'normal', itemPosition: 5 }],
  ['6', { paginationType: 'normal', itemPosition: 0 }],
  ['b', { paginationType: 'related', itemPosition: 1 }],
])('the place of item %s', (itemId, place) => {
  expect(placeOf(sectionsOf(20, 2), itemId)).toEqual(place)
})
