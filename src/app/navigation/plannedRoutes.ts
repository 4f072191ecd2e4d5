import type { ScreenPlace } from '@/core/navigation/screens'

type Planned<Params> = { place: ScreenPlace; types?: { params: Params } }

const inPlace =
  (place: ScreenPlace) =>
  <Params extends object | undefined = undefined>(): Planned<Params> => ({ place })
const common = inPlace('common')
const modal = inPlace('modal')
const sheet = inPlace('sheet')

type Item = { itemId: string }
type User = { userId: string }
/** Parameters that only the feature itself passes, and settles when it is built. */
type Unsettled = Record<string, unknown> | undefined

/** Routes whose screens don't exist yet. Each opens `NotBuiltScreen` until its feature takes it out of here. */
export const plannedRoutes = {
  // Other people
  PublicProfile: common<User & Partial<Item>>(),
  PublicProfileAbout: common<User>(),
  PublicProfileFollow: common<User & { focusTab: 'followers' | 'followings' }>(),
  PublicProfileEncourageUpdateNotificationBottomSheet: sheet<Unsettled>(),
  FollowListItemActionBottomSheet: sheet<Unsettled>(),
  FollowSortBottomSheet: sheet<Unsettled>(),

  // Community, sharing and goals
  Goals: modal<{ mode: 'complete'; earned: number } | { mode: 'edit'; progress: number } | undefined>(),
  CustomGoalBottomSheet: sheet<Unsettled>(),
  CustomGoalOptionsBottomSheet: sheet<Unsettled>(),
  UserMilestone: modal<Unsettled>(),
}

export type PlannedRouteName = keyof typeof plannedRoutes
type PlannedParams = { [Name in PlannedRouteName]: NonNullable<(typeof plannedRoutes)[Name]['types']>['params'] }

declare module '@/core/navigation/routes' {
  interface Routes extends PlannedParams {}
}
