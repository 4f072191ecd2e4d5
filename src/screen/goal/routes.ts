export type GoalsParams = { mode: 'complete'; earned: number } | { mode: 'edit'; progress: number } | undefined

declare module '@/core/navigation/routes' {
  interface Routes {
    Goals: GoalsParams
    GoalsValue: undefined
    GoalsCreation: undefined
    GoalCompletion: undefined
    CustomGoalOptionsBottomSheet: { menuOptions: { value: number; label: string }[] }
    CustomGoalBottomSheet: { initialDescription: string; placeholder: string }
  }
}
