/*
 * Tests the hashtag state through a running test app, and the grouping of tabs and top items as
 * plain functions. The app tests dispatch the same thunks as the screens and read the result
 * through the selectors.
 */
import { expect, test } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { followHashtag, getHashtagContent } from '@/core/api/endpoints/hashtag'
import { api } from '@/schema/api'
import { loadComments, postHashtagComment } from './comments/commentOperations'
import { topItemColumns, VIEW_ALL } from './comments/topItemColumns'
import { selectHashtag, selectIsHashtagFollower } from './hashtagSlice'
import { shownTabs } from './shownTabs'

// The names are ones that break easily: "/" and "%" have a meaning in URLs, the emoji isn't ASCII,
// and `__proto__` would reach an object's prototype if it were used as a bare key.
test.each(['a/b', '100%', '🎸', '__proto__'])('the page of #%s loads and keeps its comments', async (hashtag) => {
  const app = await startTestApp({ signedInAs: 'new@example.com' })
  await app.dispatch(getHashtagContent({ hashtag }))
  await app.dispatch(postHashtagComment({ hashtag, text: 'Hello' }))
  // Loads the list once more after the post; the single expected row shows that the comment isn't
  // doubled.
  await app.dispatch(loadComments(hashtag))
  expect(selectHashtag(app.getState(), hashtag)).toMatchObject({
    content: { data: { title: { string: `#${hashtag}` } } },
    commentContent: { status: 'loaded', rows: [{ body: { string: 'Hello' } }] },
  })
})

test('answers that were asked for earlier undo neither a follow nor a comment', async () => {
  const app = await startTestApp({ signedInAs: 'new@example.com' })
  const hashtag = 'glow'
  const paths = ['/v1/hashtag/glow/content', '/v1/hashtag/glow/get_comments']
  // Holds one answer per path, so the reload that follows the post gets through.
  for (const path of paths) await app.control.addFault({ kind: 'hold', path, times: 1 })
  // Awaiting these here would never end, since their answers are held until `releaseAnswers`.
  const late = [app.dispatch(getHashtagContent({ hashtag })), app.dispatch(loadComments(hashtag))]
  // Both requests must have arrived before the follow and the post, or they wouldn't be the
  // earlier ones.
  for (const path of paths) await expect.poll(() => app.control.requests({ path })).toHaveLength(1)

  await app.dispatch(followHashtag({ hashtag }))
  await app.dispatch(postHashtagComment({ hashtag, text: 'Hello' }))
  await app.control.releaseAnswers()
  await Promise.all(late)

  expect(selectIsHashtagFollower(app.getState(), hashtag)).toBe(true)
  // Polls because `postHashtagComment` doesn't wait for the reload it starts.
  await expect.poll(() => selectHashtag(app.getState(), hashtag)?.commentContent.rows).toHaveLength(1)
})

const { None, Comments, Items } = api.HashtagTabContent.Type

// Repeated types give one route, `None` gives none, and without a usable type the items route
// remains.
test.each([
  [
    [Items, None, Comments, Items],
    ['ItemResults', 'CommunityHashtagComments'],
  ],
  [[None], ['ItemResults']],
])('tabs of the types %j give the routes %j', (types, names) => {
  const tabs = types.map((tabType) => new api.HashtagTabContent({ tabType }))
  expect(shownTabs(tabs).map(({ name }) => name)).toEqual(names)
})

// With 16 items the marker is cell 17 and stands alone in column 9; 20 items are cut to '0' to
// '16', and the marker fills up column 9.
test.each([
  [0, 0, undefined],
  [1, 1, ['0', VIEW_ALL]],
  [16, 9, [VIEW_ALL]],
  [20, 9, ['16', VIEW_ALL]],
])('%i top items stand in %i columns', (count, columnCount, last) => {
  const columns = topItemColumns(Array.from({ length: count }, (_, index) => String(index)))
  expect([columns.length, columns.at(-1)]).toEqual([columnCount, last])
})
