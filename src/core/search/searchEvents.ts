import { applyImpressionItems, applyItem } from '@/core/analytics/appliers'
import { createTrackEvent, type TrackApplier } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import type { api } from '@/schema/api'
import { applySearchResultState } from './searchAppliers'

type Fields<Name extends keyof api.TrackRequest> = Pick<api.TrackRequest, Name>

export type FacetTap = { id: string } & Fields<'componentName' | 'facetTapPosition'>
export type SavedSearchTapSource = 'search_result_toggle' | 'search_result_floating_cta' | 'home' | 'favorites'

type ResultView = Fields<'resultNum' | 'numTotalSearchResults'>
type ItemTap = { itemId: string; itemPosition?: number; componentName?: string }
type FromTap = { tapSource: SavedSearchTapSource }

/** For arguments that are named like the record's fields. */
const copy = (request: api.TrackRequest, fields: Partial<api.TrackRequest>) => Object.assign(request, fields)

/** An event about a search instance: it carries the state of that search beside its own fields. */
const searchEvent = <Arg extends object = object>(
  eventId: string,
  fill: TrackApplier<Omit<{ id: string } & Arg, 'id'>> = copy,
) =>
  createTrackEvent<{ id: string } & Arg>(eventId, (request, { id, ...arg }) =>
    Promise.all([fill(request, arg), applySearchResultState(request, id)]),
  )

function fillItemTap(request: api.TrackRequest, { itemId, itemPosition, componentName }: ItemTap) {
  request.itemId = itemId
  if (itemPosition !== undefined) request.searchItemPosition = itemPosition
  if (componentName !== undefined) request.componentName = componentName
  return applyItem(request, itemId)
}

export const search = createTrackEvent<string>(TrackEventIds.SEARCH, applySearchResultState)
export const search_result_view = searchEvent<ResultView>(TrackEventIds.SEARCH_RESULT_VIEW)
export const search_dynamic_facet_view = searchEvent<{ components: string[] }>(
  TrackEventIds.SEARCH_DYNAMIC_FACET_VIEW,
  (request, { components }) => copy(request, { componentIds: components }),
)
export const search_impression_actual = searchEvent<{ itemIds: string[] }>(
  TrackEventIds.SEARCH_IMPRESSION_ACTUAL,
  (request, { itemIds }) => applyImpressionItems(request, itemIds),
)
export const search_result_item_tap = searchEvent<ItemTap>(TrackEventIds.SEARCH_RESULT_ITEM_TAP, fillItemTap)
export const search_result_hashtag_tap = createTrackEvent<Fields<'hashtag'>>(
  TrackEventIds.SEARCH_RESULT_HASHTAG_TAP,
  copy,
)
export const related_searches_tap = searchEvent<{ relatedSearch: api.RelatedSearchQuery }>(
  TrackEventIds.RELATED_SEARCHES_TAP,
  (request, { relatedSearch }) => copy(request, { svalue: relatedSearch.query }),
)

export const search_result_meetup_carousel_view = searchEvent(TrackEventIds.SEARCH_RESULT_MEETUP_CAROUSEL_VIEW)
export const search_result_meetup_carousel_item_tap = searchEvent<ItemTap>(
  TrackEventIds.SEARCH_RESULT_MEETUP_CAROUSEL_ITEM_TAP,
  fillItemTap,
)
export const search_result_meetup_carousel_see_all_tap = searchEvent(
  TrackEventIds.SEARCH_RESULT_MEETUP_CAROUSEL_SEE_ALL_TAP,
)
export const search_result_meetup_carousel_location_component_tap = createTrackEvent(
  TrackEventIds.SEARCH_RESULT_MEETUP_CAROUSEL_LOCATION_COMPONENT_TAP,
)

export const search_result_tab_tap = createTrackEvent<{ tab: number }>(
  TrackEventIds.SEARCH_RESULT_TAB_TAP,
  (request, { tab }) => copy(request, { value: tab }),
)
export const search_result_item_view = createTrackEvent(TrackEventIds.SEARCH_RESULT_ITEM_VIEW)
export const search_result_community_view = createTrackEvent(TrackEventIds.SEARCH_RESULT_COMMUNITY_VIEW)
export const search_result_community_item_tap = createTrackEvent<{ tag: string }>(
  TrackEventIds.SEARCH_RESULT_COMMUNITY_ITEM_TAP,
  (request, { tag }) => copy(request, { hashtag: tag }),
)

export const search_facet_tap = searchEvent<FacetTap>(TrackEventIds.SEARCH_FACET_TAP)
export const following_search_facet_tap = searchEvent<FacetTap>(TrackEventIds.FOLLOWING_SEARCH_FACET_TAP)
export const search_facet_reset = createTrackEvent<string>(TrackEventIds.SEARCH_FACET_RESET, (request, title) =>
  copy(request, { componentName: title }),
)
export const public_profile_pill_filter_tap = createTrackEvent<{ name: string } | undefined>(
  TrackEventIds.PUBLIC_PROFILE_PILL_FILTER_TAP,
  (request, arg) => arg && copy(request, { svalue: arg.name }),
)

export const hashtag_page_view = searchEvent<ResultView & Fields<'hashtag'>>(TrackEventIds.HASHTAG_PAGE_VIEW)
export const hashtag_page_item_tap = searchEvent<ItemTap>(TrackEventIds.HASHTAG_PAGE_ITEM_TAP, fillItemTap)
export const hashtag_page_pill_filter_tap = searchEvent<FacetTap>(TrackEventIds.HASHTAG_PAGE_PILL_FILTER_TAP)
export const hashtag_page_related_hashtag_tap = createTrackEvent<Fields<'hashtag'>>(
  TrackEventIds.HASHTAG_PAGE_RELATED_HASHTAG_TAP,
  copy,
)
export const hashtag_follow_completed = searchEvent(TrackEventIds.HASHTAG_FOLLOW_COMPLETED)

export const search_save_search_tap = searchEvent(TrackEventIds.SEARCH_SAVE_SEARCH_TAP)
export const search_save_search_completed = searchEvent(TrackEventIds.SEARCH_SAVE_SEARCH_COMPLETED)
export const saved_search_remove_tap = createTrackEvent<FromTap>(TrackEventIds.SAVED_SEARCH_REMOVE_TAP, copy)
export const saved_search_pin_tap = createTrackEvent<FromTap>(TrackEventIds.SAVED_SEARCH_PIN_TAP, copy)
export const saved_search_unpin_tap = createTrackEvent<FromTap>(TrackEventIds.SAVED_SEARCH_UNPIN_TAP, copy)
export const saved_search_three_dot_tap = createTrackEvent<FromTap>(TrackEventIds.SAVED_SEARCH_THREE_DOT_TAP, copy)
export const saved_search_view_results_tap = createTrackEvent<FromTap>(
  TrackEventIds.SAVED_SEARCH_VIEW_RESULTS_TAP,
  copy,
)
export const saved_search_sort_tap = createTrackEvent<FromTap & { name: string }>(
  TrackEventIds.SAVED_SEARCH_SORT_TAP,
  (request, { tapSource, name }) => copy(request, { tapSource, svalue: name }),
)
export const save_search_list_view = createTrackEvent(TrackEventIds.SAVE_SEARCH_LIST_VIEW)
export const zero_state_saved_search_search_tap = createTrackEvent(TrackEventIds.ZERO_STATE_SAVED_SEARCH_SEARCH_TAP)

export const search_suggest_view = createTrackEvent(TrackEventIds.SEARCH_SUGGEST_VIEW)
export const search_suggest_hashtag_tap = createTrackEvent(TrackEventIds.SEARCH_SUGGEST_HASHTAG_TAP)
export const search_suggest_query_tap = createTrackEvent(TrackEventIds.SEARCH_SUGGEST_QUERY_TAP)
