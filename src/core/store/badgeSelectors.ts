import { createAppSelector } from './createAppSelector'
import type { AppState } from './types'

const makeSelectMessagesNumUnread = () => (state: AppState) => state.messages.numUnread

export const makeSelectNotificationsNumUnread = () =>
  createAppSelector(
    'makeSelectNotificationsNumUnread',
    [(state: AppState) => state.braze.contentCards],
    (cards) => cards.filter(({ viewed }) => !viewed).length,
  )

export const makeSelectInboxBadgeCount = () =>
  createAppSelector(
    'makeSelectInboxBadgeCount',
    [makeSelectMessagesNumUnread(), makeSelectNotificationsNumUnread()],
    (chats, notifications) => (chats ?? 0) + notifications,
  )

export const makeSelectMyProfileBadgeCount = () =>
  createAppSelector(
    'makeSelectMyProfileBadgeCount',
    [(state: AppState) => state.myProfile.todoActionCounts],
    (counts) => (counts ? counts.seller + counts.buyer + counts.other : 0),
  )

export const makeSelectAppBadgeCount = () =>
  createAppSelector(
    'makeSelectAppBadgeCount',
    [makeSelectMyProfileBadgeCount(), makeSelectInboxBadgeCount()],
    (profile, inbox) => profile + inbox,
  )
