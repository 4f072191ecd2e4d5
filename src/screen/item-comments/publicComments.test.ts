import { isFulfilled } from '@reduxjs/toolkit'
import { afterEach, expect, test, vi } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { paginateItemDetails, refreshItemDetails } from '@/core/item/itemOperations'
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

afterEach(() => {
  vi.restoreAllMocks()
})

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

test('a posted comment stands on top although the reloads fail, and keeps its place when it is deleted', async () => {
  const { app, first: itemId, listOf } = await setUp()
  const preview = () => app.getState().item.details[itemId]?.data?.contents?.commentsContents[0]?.comments
  const onTop = () => [listOf(itemId).rows[0], preview()?.[0]]
  await app.dispatch(loadComments(itemId))
  await app.dispatch(refreshItemDetails(itemId))
  await app.dispatch(paginateItemDetails(itemId))
  for (const path of ['*/details', '*/get_comments']) await app.control.addFault({ kind: 'crash', path })

  await app.dispatch(postItemComment({ itemId, text: 'Hello' }))
  expect(onTop().map((comment) => comment?.body?.string)).toEqual(['Hello', 'Hello'])

  const commentId = onTop()[0]?.id ?? ''
  const deleted = { id: commentId, state: api.Comment.State.STATE_DELETED_BY_AUTHOR }
  await app.dispatch(deleteItemComment({ itemId, commentId }))
  expect(onTop()).toMatchObject([deleted, deleted])

  await app.control.clearFaults()
  await app.dispatch(refreshItemDetails(itemId))
  await app.dispatch(paginateItemDetails(itemId))
  expect(onTop()).toMatchObject([deleted, deleted])
})

test.each([
  ['is lost', undefined],
  ['is a gateway’s page', 504],
])('a comment whose answer %s counts if it stands, and only then', async (_, status) => {
  const { app, first: itemId, listOf } = await setUp()
  const send = globalThis.fetch
  const answerInstead = () => new Response('<html></html>', { status })
  if (status) vi.spyOn(globalThis, 'fetch').mockImplementation((...call) => send(...call).catch(answerInstead))
  const post = async (kind: 'lose' | 'drop') => {
    await app.control.addFault({ kind, method: 'POST', path: `/v1/item/${itemId}/comments`, times: 1 })
    return isFulfilled(await app.dispatch(postItemComment({ itemId, text: 'Hello ' })))
  }
  expect([await post('drop'), await post('lose')]).toEqual([false, true])
  expect(listOf(itemId).rows.filter(({ body }) => body?.string === 'Hello')).toHaveLength(1)
})
