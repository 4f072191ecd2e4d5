/*
 * Reads follow flags, badges and cancellation statistics from the store. Each export is a factory,
 * to be called once for a selector that is then given the state.
 */
import { createAppSelector } from '@/core/store/createAppSelector'
import { makeSelectCurrentUserProfile } from '@/core/store/currentUserSelectors'
import type { AppState } from '@/core/store/types'

type Props = { userId?: string }

/**
 * Three calls deep: the first fixes the flag, the empty one matches the other factories, and the
 * last reads the state. Only an undefined id gives null; an unknown one gives undefined.
 */
const profileFlag =
  (flag: 'isFollowing' | 'isFollowable') =>
  () =>
  (state: AppState, { userId }: Props) =>
    userId === undefined ? null : state.entity.userProfiles[userId]?.[flag]

/** Null without an id, and nothing while the profile isn't held. */
export const makeSelectIsFollowing = profileFlag('isFollowing')
export const makeSelectIsFollowable = profileFlag('isFollowable')

/** Of a named user the attained badges; without an id all of the signed-in user's. */
export const makeSelectUserBadges = () =>
  createAppSelector(
    'makeSelectUserBadges',
    [
      ({ entity, auth }: AppState, { userId }: Props) => entity.userBadges[userId || (auth.currentUserID ?? '')],
      (_: AppState, { userId }: Props) => !userId,
    ],
    (badges = [], showsAll) => badges.filter(({ attained }) => showsAll || attained),
  )

const makeSelectCurrentUserCancelStats = () =>
  createAppSelector(
    'makeSelectCurrentUserCancelStats',
    [makeSelectCurrentUserProfile()],
    (profile) => profile?.cancelStats ?? undefined,
  )

/**
 * The strict comparison turns a missing profile or missing statistics into false.
 */
export const makeSelectCurrentUserIsHighCancelStats = () =>
  createAppSelector(
    'makeSelectCurrentUserIsHighCancelStats',
    [makeSelectCurrentUserCancelStats()],
    (stats) => stats?.isHighCancellationSeller === true,
  )
