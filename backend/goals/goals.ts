import type { Database } from '../frame/database.ts'
import { sumOf } from '../money/money.ts'
import { completedSales } from '../orders/orders.ts'

export const CUSTOM_TYPE = 6

export const GOAL_TYPES = new Map([
  [1, 'A vacation'],
  [2, 'Paying bills'],
  [3, 'A rainy day'],
  [4, 'Gifts'],
  [5, 'A treat for myself'],
  [CUSTOM_TYPE, 'Something else'],
])

type GoalRow = { id: number; typeId: number; description: string; targetAmount: number; created: number }

/** The user's goal, with what was earned since it began. */
export function goalOf(db: Database, userId: number | undefined) {
  const goal = db.get<GoalRow>('SELECT * FROM goals WHERE userId = ?', userId)
  if (!goal) return undefined
  // A sale earns when it is completed, which is its last change.
  const sales = completedSales(db, userId).filter(({ changed }) => changed >= goal.created)
  const progressAmount = sumOf(sales, ({ earnings }) => earnings)
  const title = goal.description || GOAL_TYPES.get(goal.typeId)
  return { ...goal, title, progressAmount, isCompleted: progressAmount >= goal.targetAmount }
}
