/*
 * Builds the tracking events for profile pages, following other users and the modal for invited
 * users. Each export is what createTrackEvent returns for one id, made when the module loads.
 * Events that carry data also pass a function that writes the caller's payload into the request;
 * two helpers cover both forms, one storing a user's id as the seller's and one copying the
 * payload's fields as they are. Events without data pass the id alone.
 */
import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'

/**
 * Takes the payload's userId but writes it to the request as sellerId: { userId: '42' } adds
 * sellerId '42' and no userId. Object.assign changes the request in place and returns that same
 * object.
 */
const aboutUser = (eventId: string) =>
  createTrackEvent<{ userId: string }>(eventId, (request, { userId }) => Object.assign(request, { sellerId: userId }))

/**
 * Object.assign itself is the filler, so the payload's own fields land in the request under their
 * own names and replace fields already there: { itemId: 'm1' } sets itemId to 'm1'. It would merge
 * every further argument too, so this relies on being handed just the request and the payload.
 */
const withFields = <Fields extends object>(eventId: string) => createTrackEvent<Fields>(eventId, Object.assign)

export const follow_user_comp = aboutUser(TrackEventIds.FOLLOW_USER_COMP)
export const unfollow_user_comp = aboutUser(TrackEventIds.UNFOLLOW_USER_COMP)
export const follow_dialog_notification_on_tap = aboutUser(TrackEventIds.FOLLOW_DIALOG_NOTIFICATION_ON_TAP)
export const follow_dialog_notification_off_tap = aboutUser(TrackEventIds.FOLLOW_DIALOG_NOTIFICATION_OFF_TAP)

export const public_profile_view = createTrackEvent(TrackEventIds.PUBLIC_PROFILE_VIEW)
export const public_profile_item_tap = withFields<{ itemId: string }>(TrackEventIds.PUBLIC_PROFILE_ITEM_TAP)
export const public_profile_about_tap = createTrackEvent(TrackEventIds.PUBLIC_PROFILE_ABOUT_TAP)
export const public_profile_reviews_tap = createTrackEvent(TrackEventIds.PUBLIC_PROFILE_REVIEWS_TAP)
export const public_profile_notification_on_tap = aboutUser(TrackEventIds.PUBLIC_PROFILE_NOTIFICATION_ON_TAP)
export const public_profile_notification_off_tap = aboutUser(TrackEventIds.PUBLIC_PROFILE_NOTIFICATION_OFF_TAP)
/**
 * The union is checked by the compiler alone; at run time whatever tapSource holds is copied.
 */
export const public_profile_social_share_main_tap = withFields<{ tapSource: 'public_profile_top' | 'from_three_dots' }>(
  TrackEventIds.PUBLIC_PROFILE_SOCIAL_SHARE_MAIN_TAP,
)
export const public_profile_about_review_see_all_tap = createTrackEvent(
  TrackEventIds.PUBLIC_PROFILE_ABOUT_REVIEW_SEE_ALL_TAP,
)
export const public_profile_description_read_more_tap = createTrackEvent(
  TrackEventIds.PUBLIC_PROFILE_DESCRIPTION_READ_MORE_TAP,
)
export const public_profile_description_read_less_tap = createTrackEvent(
  TrackEventIds.PUBLIC_PROFILE_DESCRIPTION_READ_LESS_TAP,
)
export const public_profile_followers_view = aboutUser(TrackEventIds.PUBLIC_PROFILE_FOLLOWERS_VIEW)
export const public_profile_following_view = aboutUser(TrackEventIds.PUBLIC_PROFILE_FOLLOWING_VIEW)

export const my_profile_following_tap = createTrackEvent(TrackEventIds.MY_PROFILE_FOLLOWING_TAP)
export const my_profile_followers_tap = createTrackEvent(TrackEventIds.MY_PROFILE_FOLLOWERS_TAP)
export const my_profile_balance_tap = createTrackEvent(TrackEventIds.MY_PROFILE_BALANCE_TAP)
export const my_profile_coupons_tap = createTrackEvent(TrackEventIds.MY_PROFILE_COUPONS_TAP)
export const my_profile_seller_badge_tap = withFields<{ badgeName: string }>(TrackEventIds.MY_PROFILE_SELLER_BADGE_TAP)
export const my_profile_social_share_main_tap = createTrackEvent(TrackEventIds.MY_PROFILE_SOCIAL_SHARE_MAIN_TAP)
export const my_profile_inquiries_icon_display = createTrackEvent(TrackEventIds.MY_PROFILE_INQUIRIES_ICON_DISPLAY)
export const my_profile_inquiries_icon_tap = createTrackEvent(TrackEventIds.MY_PROFILE_INQUIRIES_ICON_TAP)
export const private_profile_rewards_portal = createTrackEvent(TrackEventIds.PRIVATE_PROFILE_REWARDS_PORTAL)
export const private_profile_rewards_learn_more = createTrackEvent(TrackEventIds.PRIVATE_PROFILE_REWARDS_LEARN_MORE)

export const invitee_reg_comp_modal_view = createTrackEvent(TrackEventIds.INVITEE_REG_COMP_MODAL_VIEW)
export const invitee_reg_comp_modal_invite_tap = createTrackEvent(TrackEventIds.INVITEE_REG_COMP_MODAL_INVITE_TAP)
export const invitee_reg_comp_modal_shopping_tap = createTrackEvent(TrackEventIds.INVITEE_REG_COMP_MODAL_SHOPPING_TAP)
export const invitee_reg_comp_modal_close_tap = createTrackEvent(TrackEventIds.INVITEE_REG_COMP_MODAL_CLOSE_TAP)
