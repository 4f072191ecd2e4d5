import { expect, test } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { faceOf } from '@/core/store/pagedList'
import { api } from '@/schema/api'
import { deleteItemComment, loadComments, postItemComment } from './commentOperations'
import { selectCommentList } from './publicCommentsSlice'

async function setUp() {
  const app = await startTestApp({ signedInAs: 'ana@example.com' })
  const items = await app.control.findItems({ seller: 'ben@example.com' })
  const [first = '', second = ''] = items.filter(({ commentCount }) => commentCount > 10).map(({ id }) => id)
  const listOf = (itemId: string) => selectCommentList(app.getState(), itemId)
  return { app, first, second, listOf }
}

test.each([
  ['first', false],
  ['further', true],
])('a late %s page of one item never reaches the list of another', async (_, isFurther) => {
  const { app, first, second, listOf } = await setUp()
  await app.dispatch(loadComments(first))
  const { nextKey } = listOf(first)
  await app.control.addFault({ kind: 'hold', path: `/v1/item/${first}/get_comments` })
  const late = app.dispatch(loadComments(first, isFurther ? nextKey : undefined))

  const loading = app.dispatch(loadComments(second))
  expect(faceOf(listOf(second))).toBe('loading')
  await loading
  await app.control.clearFaults()
  await late

  expect(listOf(second).rows.map(({ threadId }) => threadId)).toEqual(Array(10).fill(second))
  expect(listOf(first).rows).toEqual([])
})

test('a posted comment stands on top, and keeps its place when it is deleted', async () => {
  const { app, first: itemId, listOf } = await setUp()
  await app.dispatch(loadComments(itemId))
  await app.dispatch(postItemComment({ itemId, text: 'Hello' }))
  await expect.poll(() => listOf(itemId).rows[0]?.body?.string, { timeout: 20_000 }).toBe('Hello')

  const commentId = listOf(itemId).rows[0]?.id ?? ''
  await app.dispatch(deleteItemComment({ itemId, commentId }))
  expect(listOf(itemId).rows[0]).toMatchObject({ id: commentId, state: api.Comment.State.STATE_DELETED_BY_AUTHOR })
})
