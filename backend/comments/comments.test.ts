import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()
const { STATE_VISIBLE, STATE_UNDER_REVIEW, STATE_DELETED_BY_AUTHOR, STATE_DELETED_BY_ADMIN } = api.Comment.State

const saying = (string: string) => api.AddCommentRequest.fromObject({ comment: { body: { string } } })

async function setUp() {
  const tokenOf = async (name: string) => (await backend.control.signIn(`${name}@example.com`)).token
  const [ana, ben, cora] = await Promise.all([tokenOf('ana'), tokenOf('ben'), tokenOf('cora')])
  const item = await backend.control.listItem({ seller: 'ben@example.com', name: 'Lamp', price: 2000 })
  const path = `/v1/item/${item.id}`
  const body = saying('See https://example.com/a#b, or #lamps for #20.50')
  const { comment } = await backend.call(`POST ${path}/comments`, api.AddCommentResponse, { token: ana, body })
  const read = (token: api.Token) =>
    backend.call(`POST ${path}/get_comments`, api.GetCommentsResponse, { token, body: new api.GetCommentsRequest() })
  return { ana, ben, cora, path, comment, commentPath: `${path}/comments/${comment?.id}`, read }
}

test('marks addresses and hashtags, and refuses blank and overlong texts', async () => {
  const { ana, path, comment } = await setUp()
  expect(comment?.body?.links.map(({ url }) => url)).toEqual(['https://example.com/a#b', '#lamps'])
  for (const text of [' \n ', 'x'.repeat(201)]) {
    expect(await backend.refusal(`POST ${path}/comments`, { token: ana, body: saying(text) })).toMatchObject({
      status: 400,
    })
  }
})

test('a seller hears of a question, and whoever asked hears of the answer', async () => {
  const { ana, ben, path } = await setUp()
  for (const token of [ana, ben]) {
    const body = new api.PushTokenRequest({ pushToken: token.accessToken })
    await backend.call('POST /v1/push/token', api.PushTokenResponse, { token, body })
  }
  const say = (token: api.Token, text: string) =>
    backend.call(`POST ${path}/comments`, api.AddCommentResponse, { token, body: saying(text) })
  await say(ana, 'Does it work?')
  await say(ben, 'It does.')
  expect((await backend.control.outbox()).map(({ recipient, text }) => [recipient, text])).toEqual([
    ['1002', 'Ana Rivera commented on Lamp: Does it work?'],
    ['1001', 'Ben Okafor commented on Lamp: It does.'],
  ])
})

test.each([
  ['ana', STATE_DELETED_BY_AUTHOR],
  ['ben', STATE_DELETED_BY_ADMIN],
] as const)('%s may delete the comment, which stays without its text; a stranger may not', async (name, state) => {
  const scene = await setUp()
  expect(await backend.refusal(`DELETE ${scene.commentPath}`, { token: scene.cora })).toMatchObject({ status: 403 })
  await backend.call(`DELETE ${scene.commentPath}`, api.DeleteCommentResponse, { token: scene[name] })
  expect(await scene.read(scene.cora)).toMatchObject({ totalComments: 0, comments: [{ state, body: { string: '' } }] })
})

test('a seller cannot reach a comment on another item through their own', async () => {
  const { cora, comment } = await setUp()
  const own = await backend.control.listItem({ seller: 'cora@example.com', name: 'Rug', price: 2000 })
  const refusal = await backend.refusal(`DELETE /v1/item/${own.id}/comments/${comment?.id}`, { token: cora })
  expect(refusal.status).toBe(404)
})

test('a reported comment is hidden from the reporter alone, and filed once', async () => {
  const { ben, cora, commentPath, read } = await setUp()
  const report = () => backend.call(`POST ${commentPath}/report`, api.ReportCommentResponse, { token: cora })
  await report()
  await report()
  expect((await read(cora)).comments).toMatchObject([{ state: STATE_UNDER_REVIEW, body: { string: '' } }])
  expect((await read(ben)).comments).toMatchObject([{ state: STATE_VISIBLE }])
  expect(await backend.control.post('reports')).toMatchObject([{ reason: 'COMMENT' }])
})
