/*
 * Turns the state of a search into the sections of its result list. A selector gathers the parts
 * of the result that the list needs, and `buildSections` arranges them for the current number of
 * columns.
 */
import { useMemo } from 'react'
import { shallowEqual } from 'react-redux'
import { selectExperimentVariant } from '@/core/experiments/experimentSelectors'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { makeSelectRelatedHashtagsForKeywordSearch, selectSearchResult } from '@/core/search/state/searchSelectors'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import { faceOf } from '@/core/store/pagedList'
import { useFullBleedGrids } from '@/design'
import { buildSections, type SectionSources } from '../list/sections'

/** None while the list shows that it loads or has failed. */
export function useResultSections(id: string) {
  const columns = useFullBleedGrids().numItemsPerRow()
  // Builds a new object on each run, so `shallowEqual` compares it field by field. Without that,
  // any change in the store would look like new sources, and the sections would be built again.
  const sources = useMemoizedAppSelector(
    makeSelectRelatedHashtagsForKeywordSearch,
    (state, selectHashtags): SectionSources | undefined => {
      const result = selectSearchResult(state, id)
      // Undefined sources become an empty list below, so no earlier rows stand beside the loading
      // or failed state.
      if (!result || faceOf(result.items) === 'loading' || faceOf(result.items) === 'failed') return undefined
      const { items, components, meetupCarouselComponent, relatedSearchItemIDs, relatedSearchQueries } = result
      const hasHashtagTab =
        selectExperimentVariant(state, 'app-hashtag-tab-search-result') >= BaseExperimentVariant.EXPERIMENT
      // With the hashtag tab switched on, the hashtags are left out of this list.
      const hashtags = hasHashtagTab ? undefined : selectHashtags(state, { id })
      return {
        itemIds: items.rows,
        components,
        meetupCarouselComponent,
        relatedSearchItemIDs,
        relatedSearchQueries,
        hashtags,
      }
    },
    shallowEqual,
  )
  return useMemo(() => (sources ? buildSections(sources, columns) : []), [sources, columns])
}
