import { expect, test } from 'vitest'
import {
  canLoadNextPage,
  emptyPagedList,
  faceOf,
  pageArrived,
  pageFailed,
  pageRequested,
  removeRows,
} from './pagedList'

function startList(...rows: number[]) {
  const list = emptyPagedList<number>()
  let count = 0
  function request(key?: string, keepsPlace = false) {
    const meta = { requestId: String(++count), keepsPlace }
    pageRequested(list, { meta }, key)
    return {
      answer: (rows: number[], nextKey = '0') => pageArrived(list, { meta }, { rows, nextKey }),
      fail: () => pageFailed(list, { meta }),
      abort: () => pageFailed(list, { meta: { ...meta, aborted: true } }),
    }
  }
  if (rows.length > 0) request().answer(rows, 'page2')
  return { list, request, comeBack: () => request(undefined, true) }
}

test('pages join without repeats until the end', () => {
  const { list, request } = startList(1, 2)
  const next = request('page2')
  expect(canLoadNextPage(list)).toBe(false)
  next.answer([2, 3], 'page3')
  expect(canLoadNextPage(list)).toBe(true)
  request('page3').answer([4])

  expect(list.rows).toEqual([1, 2, 3, 4])
  expect(canLoadNextPage(list)).toBe(false)
})

test('a page that names itself as the next one is the last', () => {
  const { list, request } = startList(1, 2)
  request('page2').answer([3], 'page2')
  expect(canLoadNextPage(list)).toBe(false)
})

test('the newest first load wins, also over a failure and over a further page with the same key', () => {
  const { list, request } = startList(1)
  const [further, older, failing, newest] = [request('page2'), request(), request(), request()]
  const duringReload = request('page2')
  newest.answer([7], 'page2')
  failing.fail()

  expect([older, further, duringReload, request('stale')].map(({ answer }) => answer([9]))).not.toContain(true)
  expect(list).toMatchObject({ rows: [7], status: 'loaded', nextPageStatus: 'idle', nextKey: 'page2' })
})

test.each([
  ['keeps the later pages behind a new row', [9, 1, 2], 'fresh', [9, 1, 2, 3, 4, 5, 6], 'page3'],
  ['moves a later row to the top', [5, 1, 2], 'fresh', [5, 1, 2, 3, 4, 6], 'page3'],
  ['drops what has left the first page', [1, 3, 4], 'fresh', [1, 3, 4, 5, 6], 'page3'],
  ['starts anew when it does not reach the held rows', [7, 8, 9], 'fresh', [7, 8, 9], 'fresh'],
  ['starts anew when the first page is the whole list', [1, 2], '0', [1, 2], undefined],
])('a load on return %s', (_, fresh, freshKey, rows, nextKey) => {
  const { list, request, comeBack } = startList(1, 2, 3)
  request('page2').answer([4, 5, 6], 'page3')
  comeBack().answer(fresh, freshKey)
  expect(list).toMatchObject({ rows, nextKey, status: 'loaded' })
})

test('a pull replaces every page, also when a return overtakes it', () => {
  const { list, request, comeBack } = startList(1, 2)
  request('page2').answer([3, 4], 'page3')
  request()
  comeBack().answer([1, 2], 'page2')
  expect(list).toMatchObject({ rows: [1, 2], nextKey: 'page2' })
})

test('what is removed while a page is under way stays away until it is asked for again', () => {
  const { list, request, comeBack } = startList(1, 2)
  const answers = [request('page2'), comeBack()]
  removeRows(list, (row) => row === 2)
  answers[1]?.answer([1, 2, 3], 'page2')
  expect(list.rows).toEqual([1, 3])
  request().answer([1, 2, 3], 'page2')
  expect(list.rows).toEqual([1, 2, 3])
})

test('a failure never looks like an empty list or its end', () => {
  const { list, request } = startList()
  request().abort()
  expect(faceOf(list)).toBe('loading')
  request().fail()
  expect(faceOf(list)).toBe('failed')
  const retry = request()
  expect(faceOf(list)).toBe('loading')
  retry.answer([])
  expect(faceOf(list)).toBe('empty')

  request().answer([1], 'page2')
  request('page2').fail()
  expect([list.nextPageStatus, canLoadNextPage(list)]).toEqual(['failed', true])
  request().fail()
  expect([faceOf(list), list.status]).toEqual(['rows', 'failed'])
})
