/*
 * Checks that a refused pin removes a stale row, for hashtags and saved searches alike. Both are
 * loaded into the store, deleted behind its back, and then pinned.
 */
import { expect, test } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { getFollowingHashtags, pinFollowingHashtag } from '@/core/api/endpoints/hashtag'
import { getSearchConditions, postSearchConditionPin } from '@/core/api/endpoints/search'
import { selectShownSavedSearches } from '@/core/search/state/savedSearchSelectors'
import { api } from '@/schema/api'

test('a hashtag or a search that another phone has removed leaves the list once it can’t be pinned', async () => {
  const { backend, control, dispatch, getState } = await startTestApp({ signedInAs: 'ana@example.com' })
  await dispatch(getFollowingHashtags(new api.GetFollowingHashtagsRequest()))
  await dispatch(getSearchConditions())
  // Counts both lists at once, hashtags first, so one comparison covers the two.
  const shown = () => [getState().followingHashtags.list.rows.length, selectShownSavedSearches(getState()).length]
  const before = shown()
  const hashtag = getState().followingHashtags.list.rows[0]?.name ?? ''
  const conditionId = getState().search.savedSearches.rows[0]?.value.id ?? 0

  // A second sign-in to the same account plays the other phone. Plain fetch calls bypass the
  // store, which therefore still lists both entries.
  const { token } = await control.signIn('ana@example.com')
  const headers = { Authorization: `Bearer ${token.accessToken}` }
  await fetch(`${backend.origin}/v1/hashtag/${hashtag}/unfollow`, { method: 'POST', headers })
  await fetch(`${backend.origin}/v1/search/condition/${conditionId}`, { method: 'DELETE', headers })

  // The refusal isn't unwrapped, so it reaches the slices without throwing here.
  await dispatch(pinFollowingHashtag({ hashtag }))
  await dispatch(postSearchConditionPin({ request: new api.PostSearchConditionPinRequest({ conditionId }) }))
  // Each list loses exactly one row: counts of 4 and 2 would have to become 3 and 1.
  expect(shown()).toEqual(before.map((count) => count - 1))
})
