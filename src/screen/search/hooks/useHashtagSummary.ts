/*
 * Holds the summary of a hashtag for its result page and lets the user follow or unfollow it. The
 * summary is loaded in an effect, with related hashtags taken from the response or from the
 * search's facets, depending on the experiment. After a successful follow request the held copy is
 * adjusted in place of another load.
 */
import { useState } from 'react'
import { useLogin } from '@/core/account/useLogin'
import { followHashtag, getHashtagSummary, unFollowHashtag } from '@/core/api/endpoints/hashtag'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { hashtag_follow_completed } from '@/core/search/searchEvents'
import { HASHTAGS_FROM_FACETS, makeSelectRelatedHashtagsFromSearchFacets } from '@/core/search/state/searchSelectors'
import { useAppDispatch, useMemoizedAppSelector } from '@/core/store/hooks'
import { useEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { waitForSuccess } from '@/core/store/waitForSuccess'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'

type Summary = api.GetHashtagSummaryResponse

/**
 * Returns the same object if the state already matches, so a repeated follow isn't counted twice:
 * 12 followers stay 12. Otherwise the count moves by one and stops at 0, even if an unfollow meets
 * a count of 0.
 */
function withFollower(summary: Summary | undefined, isHashtagFollower: boolean) {
  if (!summary || summary.isHashtagFollower === isHashtagFollower) return summary
  const hashtagFollowersCount = Math.max(0, summary.hashtagFollowersCount + (isHashtagFollower ? 1 : -1))
  return new api.GetHashtagSummaryResponse({ ...summary, isHashtagFollower, hashtagFollowersCount })
}

/** Loads anew with every search; the old summary stays until then. */
export function useHashtagSummary(id: string, hashtag: string) {
  const dispatch = useAppDispatch()
  const { login } = useLogin()
  const { run } = useBusyAction()
  const showToastOnError = useShowToastOnError()
  const variant = useExperiment('app-interest-page')
  // This value is a dependency of the load below, so it must keep its identity while the facets
  // are unchanged. A fresh array in every render would start the load again and again.
  const fromFacets = useMemoizedAppSelector(makeSelectRelatedHashtagsFromSearchFacets, (state, select) =>
    select(state, { id }),
  )
  const [summary, setSummary] = useState<Summary>()

  useEffectWithAutoCleanup(
    ({ dispatchWAC }) => {
      // Variants below the experiment send no request and drop a summary that is already held.
      if (variant < BaseExperimentVariant.EXPERIMENT) return setSummary(undefined)
      const loading = dispatchWAC(getHashtagSummary({ hashtag }), () => setSummary(undefined))
      waitForSuccess(loading, getHashtagSummary).then(({ payload }) => {
        const relatedHashtags = variant === HASHTAGS_FROM_FACETS ? fromFacets : payload.relatedHashtags
        setSummary(new api.GetHashtagSummaryResponse({ ...payload, relatedHashtags }))
      })
    },
    [hashtag, variant, fromFacets],
  )

  // Takes the wanted state, not a toggle. Only a follow is tracked, and that happens before the
  // request is sent.
  async function send(isFollowing: boolean) {
    if (isFollowing) dispatch(hashtag_follow_completed.trackThunk({ id }))
    const { meta } = await dispatch((isFollowing ? followHashtag : unFollowHashtag)({ hashtag }), showToastOnError())
    // A failed thunk also resolves, so the status must be checked before the count moves. The
    // updater works on the summary held by then, which a load may have replaced during the
    // request.
    if (meta.requestStatus === 'fulfilled') setSummary((held) => withFollower(held, isFollowing))
  }

  return { summary, setFollowing: (isFollowing: boolean) => login(() => run(() => send(isFollowing))) }
}
