import { expect, test } from 'vitest'
import { api } from '@/schema/api'
import { likedList } from './useListStateReducer'

const { requested, arrived } = likedList.actions

/** A page of one-letter ids; `nextPageId` 0 ends the list. */
function load(ids: string, nextPageId: number, pageId?: number) {
  const meta = { requestId: ids }
  const page = new api.MyLikesResponse({ itemIds: [...ids], nextPageId, hasNext: nextPageId > 0 })
  return [requested({ meta, pageId }), arrived({ meta, page })]
}

test.each([
  ['keeps the later pages behind a new like', load('xab', 8), 'xabcdef', 4],
  ['drops what was unliked elsewhere', load('acd', 6), 'acdef', 4],
  ['starts anew when it does not reach the held list', load('xyz', 20), 'xyz', 20],
  ['starts anew when it is the whole list', load('ab', 0), 'ab', undefined],
])('a fresh first page %s', (_, refresh, rows, nextKey) => {
  const actions = [...load('abc', 7), ...load('def', 4, 7), ...refresh]
  const list = actions.reduce(likedList.reducer, likedList.getInitialState())
  expect(list).toMatchObject({ rows: [...rows], nextKey, status: 'loaded' })
})
