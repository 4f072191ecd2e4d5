import type { api } from '@/schema/api'

export const isGoalRunning = (goal: api.HomeUserGoalsItem) => goal.completed === 0
