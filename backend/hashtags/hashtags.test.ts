import { expect, test } from 'vitest'
import { api, type Fields } from '../../src/schema/api.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()
const Kind = api.FollowingHashtagsSortKind

async function signIn(email: string) {
  const { token } = await backend.control.signIn(email)
  return {
    token,
    act: (action: string, name: string) =>
      backend.call(`POST /v1/hashtag/${encodeURIComponent(name)}/${action}`, api.Empty, { token }),
    followed: (fields: Fields<api.GetFollowingHashtagsRequest> = {}) =>
      backend.call('POST /v1/hashtag/get_following', api.GetFollowingHashtagsResponse, {
        token,
        body: new api.GetFollowingHashtagsRequest(fields),
      }),
  }
}

test('only other people’s later listings are new, until the hashtag is viewed', async () => {
  const noor = await signIn('new@example.com')
  const list = (seller: string) => backend.control.listItem({ seller, name: 'Lamp', hashtags: ['glow'] })
  await list('ben@example.com')
  await noor.act('follow', 'Glow')
  await list('ben@example.com')
  await list('new@example.com')
  await noor.act('follow', 'glow')
  expect((await noor.followed()).followingHashtags).toMatchObject([
    { name: 'glow', itemCount: 3, followersCount: 1, newItemCount: 1 },
  ])

  await noor.act('view', 'glow')
  expect((await noor.followed()).followingHashtags).toMatchObject([{ newItemCount: 0 }])
})

test.each([
  [Kind.FOLLOWING_HASHTAGS_SORT_KIND_UNKNOWN, ['zoo', '50%', 'artisan', 'a/b', 'art']],
  [Kind.FOLLOWING_HASHTAGS_SORT_KIND_ALPHABETICALLY_ASC, ['zoo', '50%', 'a/b', 'art', 'artisan']],
  [Kind.FOLLOWING_HASHTAGS_SORT_KIND_NO_OF_NEW_RESULTS, ['zoo', 'art', '50%', 'artisan', 'a/b']],
])('sort order %i holds over all pages, the pinned first', async (followingHashtagsSortKind, expected) => {
  const noor = await signIn('new@example.com')
  for (const name of ['zoo', 'art', 'a/b', 'artisan', '50%']) await noor.act('follow', name)
  await noor.act('pin', 'zoo')
  await backend.control.listItem({ seller: 'ben@example.com', name: 'Painting', hashtags: ['art'] })

  const first = await noor.followed({ followingHashtagsSortKind, pageSize: 4 })
  const second = await noor.followed({ pageToken: first.nextPageToken })
  expect([...first.followingHashtags, ...second.followingHashtags].map(({ name }) => name)).toEqual(expected)
})

test('a comment stays on its hashtag’s page, and only its author deletes it', async () => {
  const [{ token }, ben] = [await signIn('ana@example.com'), await signIn('ben@example.com')]
  const body = api.AddCommentRequest.fromObject({ comment: { body: { string: 'Hello' } } })
  const { comment } = await backend.call('POST /v1/hashtag/glow/comments', api.AddCommentResponse, { token, body })
  const commentsOn = async (name: string) =>
    (await backend.call(`POST /v1/hashtag/${name}/get_comments`, api.GetCommentsResponse, { token })).comments

  expect(await commentsOn('glow')).toMatchObject([{ id: comment?.id }])
  expect(await commentsOn('gloom')).toEqual([])
  const deletion = `DELETE /v1/hashtag/glow/comments/${comment?.id}`
  expect(await backend.refusal(deletion, { token: ben.token })).toMatchObject({ status: 403 })
  await backend.call(deletion, api.DeleteCommentResponse, { token })
  expect(await commentsOn('glow')).toMatchObject([{ state: api.Comment.State.STATE_DELETED_BY_AUTHOR }])
})
