/*
 * Types the routes of the filter sheets and the contexts in which the meetup filter can appear.
 * The module declaration merges them into the app-wide Routes interface, so navigation to them is
 * checked.
 */
import type { FacetTrackingInfo } from '@/core/search/chips/facetHooks'
import type { api } from '@/schema/api'

export type MeetupFilterContentMode =
  | { type: 'search-filter'; id: string }
  | { type: 'search-facet'; id: string; facetGroup: api.FacetGroup }
  | { type: 'meetup-home' }

export type FilterScreenName = `SearchFilterBottomSheet${
  | 'Root'
  | 'Sort'
  | 'Category'
  | 'Brand'
  | 'Size'
  | 'Condition'
  | 'Color'
  | 'Meetup'}`

declare module '@/core/navigation/routes' {
  // The screens inside the filter sheet take no params; they get the search id from the sheet's
  // context.
  interface Routes extends Record<FilterScreenName, undefined> {
    SearchFilterBottomSheet: { searchId: string }
    SearchFacetBottomSheet: { searchId: string; facetGroup: api.FacetGroup; trackingInfo?: FacetTrackingInfo }
    MeetupFilterBottomSheet: { distances: number[]; meetupFilterContentMode: MeetupFilterContentMode }
  }
}
