/*
 * Defines the analytics events of the Home screens. Small factories bind an event id to a function
 * that fills the request from the event's arguments, so events of one family send the same fields.
 * Tab and component events hand over to shared appliers, which add what is known about the page;
 * the others write their fields directly. Events without arguments need no fill function here.
 */
import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { applyHomeComponent, applyHomeTab } from '@/core/analytics/homeAppliers'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import { api } from '@/schema/api'

const { Kind } = api.HomeUserBalanceItem

/**
 * The record is partial: a kind that isn't listed yields undefined, and balanceEvent then leaves
 * componentName unset.
 */
const BALANCE_ITEM_IDENTIFIERS: Partial<Record<api.HomeUserBalanceItem.Kind, string>> = {
  [Kind.Kind_UNSPECIFIED]: '',
  [Kind.Kind_BALANCE]: 'balance',
  [Kind.Kind_TOTAL_EARNINGS]: 'earnings',
  [Kind.Kind_IN_PROCESS_BALANCE]: 'in_process_balance',
  [Kind.Kind_SALES_COUNT]: 'sales_count',
}

const toHomeUserBalanceItemTrackingIdentifier = (kind: api.HomeUserBalanceItem.Kind) => BALANCE_ITEM_IDENTIFIERS[kind]

type OfTab = { tab: api.HomeTab }
/**
 * All but the tab is optional, since a tap may concern a whole component, one item in it or one
 * pill.
 */
type OfComponent = OfTab & { componentIndex?: number; itemId?: string; pillId?: string }

/**
 * The applier's promise is returned rather than dropped, so that its end or failure stays visible
 * to createTrackEvent.
 */
const tabEvent = (eventId: string) => createTrackEvent<OfTab>(eventId, (request, { tab }) => applyHomeTab(request, tab))

const componentEvent = (eventId: string) =>
  createTrackEvent<OfComponent>(eventId, (request, { tab, componentIndex, itemId, pillId }) => {
    // The fields known at the call are set before the applier runs. The checks are against
    // undefined, so an index of 0 or an empty id still counts as given.
    request.tab = tab
    if (itemId !== undefined) request.itemId = itemId
    if (pillId !== undefined) request.svalue = pillId
    return applyHomeComponent(request, tab, componentIndex)
  })

/**
 * The category travels in svalue, the same request field that component events use for a pill id.
 */
const categoryEvent = (eventId: string) =>
  createTrackEvent<{ categoryId: string }>(eventId, (request, { categoryId }) => {
    request.svalue = categoryId
  })

const balanceEvent = (eventId: string) =>
  createTrackEvent<{ userBalanceHomeComponentKind: api.HomeUserBalanceItem.Kind }>(eventId, (request, arg) => {
    const name = toHomeUserBalanceItemTrackingIdentifier(arg.userBalanceHomeComponentKind)
    if (name !== undefined) request.componentName = name
  })

const hashtagEvent = (eventId: string) =>
  createTrackEvent<{ hashtag: string }>(eventId, (request, { hashtag }) => {
    request.hashtag = hashtag
  })

export const home_view = tabEvent(TrackEventIds.HOME_VIEW)
export const home_header_tab_tap = tabEvent(TrackEventIds.HOME_HEADER_TAB_TAP)
/**
 * Unlike the events made by tabEvent, this one sends only the tab and skips applyHomeTab, so none
 * of what that step fills in is added.
 */
export const home_search_bar_tap = createTrackEvent<OfTab>(TrackEventIds.HOME_SEARCH_BAR_TAP, (request, { tab }) => {
  request.tab = tab
})

export const home_item_tap = componentEvent(TrackEventIds.HOME_ITEM_TAP)
export const home_component_tap = componentEvent(TrackEventIds.HOME_COMPONENT_TAP)
export const home_component_more_tap = componentEvent(TrackEventIds.HOME_COMPONENT_MORE_TAP)
export const home_component_pill_tap = componentEvent(TrackEventIds.HOME_COMPONENT_PILL_TAP)
export const home_component_impression = createTrackEvent<OfTab & { componentIds: string[] }>(
  TrackEventIds.HOME_COMPONENT_IMPRESSION,
  async (request, { tab, componentIds }) => {
    // The tab's fill step names every component of the page; an impression names only those that were seen.
    await applyHomeTab(request, tab).finally(() => {
      // Assigning in finally puts the seen ids in place after the fill step, whether it succeeded
      // or failed. A failure still passes on through the await.
      request.componentIds = componentIds
    })
  },
)

export const home_browse_l0_category_tap = categoryEvent(TrackEventIds.HOME_BROWSE_L0_CATEGORY_TAP)
export const home_browse_l1_category_tap = categoryEvent(TrackEventIds.HOME_BROWSE_L1_CATEGORY_TAP)
export const home_browse_l1_category_view = categoryEvent(TrackEventIds.HOME_BROWSE_L1_CATEGORY_VIEW)

/**
 * These events are created without an argument type or fill function; the event id is all that is
 * given for them here.
 */
export const home_sell_view = createTrackEvent(TrackEventIds.HOME_SELL_VIEW)
export const home_sell_invite_tap = createTrackEvent(TrackEventIds.HOME_SELL_INVITE_TAP)
export const goals_icon_impression = createTrackEvent(TrackEventIds.GOALS_ICON_IMPRESSION)
export const invite_icon_impression = createTrackEvent(TrackEventIds.INVITE_ICON_IMPRESSION)
export const home_sell_stats_earnings_view = createTrackEvent(TrackEventIds.HOME_SELL_STATS_EARNINGS_VIEW)
export const home_sell_stats_balance_view = createTrackEvent(TrackEventIds.HOME_SELL_STATS_BALANCE_VIEW)
export const home_sell_stats_goals_view = createTrackEvent(TrackEventIds.HOME_SELL_STATS_GOALS_VIEW)
export const home_sell_stats_goals_edit_tap = createTrackEvent(TrackEventIds.HOME_SELL_STATS_GOALS_EDIT_TAP)
export const home_sell_stats_view_cta_tap = balanceEvent(TrackEventIds.HOME_SELL_STATS_VIEW_CTA_TAP)
export const home_sell_stats_share_tap = balanceEvent(TrackEventIds.HOME_SELL_STATS_SHARE_TAP)

export const home_hashtag_tap = hashtagEvent(TrackEventIds.HOME_HASHTAG_TAP)
export const hashtag_recommender = hashtagEvent(TrackEventIds.HASHTAG_RECOMMENDER)
export const zero_state_following_views_search_tap = createTrackEvent(
  TrackEventIds.ZERO_STATE_FOLLOWING_VIEWS_SEARCH_TAP,
)
