import { useMemo } from 'react'
import { shallowEqual } from 'react-redux'
import { selectExperimentVariant } from '@/core/experiments/experimentSelectors'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import {
  isOutdated,
  makeSelectRelatedHashtagsForKeywordSearch,
  selectSearchResult,
} from '@/core/search/state/searchSelectors'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import { useFullBleedGrids } from '@/design'
import { buildSections, type SectionSources } from '../list/sections'

/** None before the first page, nor while the "nothing found" of other criteria would stand for a running search. */
export function useResultSections(id: string) {
  const columns = useFullBleedGrids().numItemsPerRow()
  const sources = useMemoizedAppSelector(
    makeSelectRelatedHashtagsForKeywordSearch,
    (state, selectHashtags): SectionSources | undefined => {
      const result = selectSearchResult(state, id)
      if (!result?.isSearchRequestFulfilledOnce) return undefined
      if (result.itemIds.length === 0 && result.isFetching && isOutdated(result)) return undefined
      const { itemIds, components, meetupCarouselComponent, relatedSearchItemIDs, relatedSearchQueries } = result
      const hasHashtagTab =
        selectExperimentVariant(state, 'app-hashtag-tab-search-result') >= BaseExperimentVariant.EXPERIMENT
      const hashtags = hasHashtagTab ? undefined : selectHashtags(state, { id })
      return { itemIds, components, meetupCarouselComponent, relatedSearchItemIDs, relatedSearchQueries, hashtags }
    },
    shallowEqual,
  )
  return useMemo(() => (sources ? buildSections(sources, columns) : []), [sources, columns])
}
