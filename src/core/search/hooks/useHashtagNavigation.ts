/*
 * Decides where a hashtag leads: to the community page when the experiment is on, else to a result
 * screen that searches for it. Both ways first cut a leading "#", and the search then adds the
 * prefix from the translations, so "boho" and "#boho" end up alike.
 */
import { useMemo } from 'react'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import type { OpenRoute } from '@/core/navigation/routes'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { t } from '@/locales/i18n'
import { api } from '@/schema/api'

type HashtagRequest = { hashtag: string; initialTab?: 'items' | 'comments' }

/**
 * Comments are the default: a request without a tab opens them too.
 */
const mapTabToRouteName = (tab: HashtagRequest['initialTab']) =>
  tab === 'items' ? 'ItemResults' : 'CommunityHashtagComments'

/**
 * Cuts one "#" at most, so "##boho" becomes "#boho".
 */
const withoutHash = (text: string) => text.replace(/^#/, '')

/** The parameters of a result screen that searches a hashtag. */
export const toHashtagSearch = (hashtag: string) => ({
  criteria: new api.SearchCriteria({ keyword: t('hashtag:hash-prefix', { hashtag: withoutHash(hashtag) }) }),
  searchType: api.TrackRequest.SearchType.SEARCH_HASHTAG,
})

/** Opens a hashtag, written with or without its "#". */
export function useHashtagNavigation() {
  const navigation = useAppNavigation()
  const hasCommunityPage = useExperiment('app-intro-community-page') === BaseExperimentVariant.EXPERIMENT

  // `useSubmitSearchCriteria` has this object among its dependencies, so a new one on each render
  // would renew its callback too.
  return useMemo(() => {
    const openWith =
      (open: OpenRoute) =>
      ({ hashtag, initialTab }: HashtagRequest) => {
        if (!hasCommunityPage) return open('SearchResult', toHashtagSearch(hashtag))
        open('CommunityHashtag', { hashtag: withoutHash(hashtag), initialRouteName: mapTabToRouteName(initialTab) })
      }
    return { navigate: openWith(navigation.navigate), push: openWith(navigation.push) }
  }, [navigation, hasCommunityPage])
}
