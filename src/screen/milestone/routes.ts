/**
 * Adds the milestone routes to the app's typed route map, both without parameters.
 */
declare module '@/core/navigation/routes' {
  interface Routes {
    UserMilestone: undefined
    UserMilestoneShare: undefined
  }
}
