import { expect, test } from 'vitest'
import { emptyLoadable, loadArrived, loadFailed, loadRequested } from './loadable'

test('only the newest request counts, a failed refresh keeps the data, and an abort is no failure', () => {
  const record = emptyLoadable<string>()
  function request(requestId: string) {
    loadRequested(record, { meta: { requestId } })
    return {
      answer: () => loadArrived(record, { meta: { requestId } }, requestId),
      fail: (aborted = false) => loadFailed(record, { meta: { requestId, aborted }, payload: new Error('Offline') }),
    }
  }

  const [older, failing, newest] = [request('older'), request('failing'), request('newest')]
  newest.answer()
  older.answer()
  failing.fail()
  expect(record).toMatchObject({ status: 'loaded', data: 'newest' })

  request('refresh').fail()
  expect(record).toMatchObject({ status: 'failed', data: 'newest', failure: { message: 'Offline' } })
  request('retry').fail(true)
  expect(record).toMatchObject({ status: 'loaded', data: 'newest', failure: undefined })
})
