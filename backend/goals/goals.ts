import type { Database } from '../frame/database.ts'
import { completedSales, earningsOf } from '../wallet/earnings.ts'

type GoalRow = { id: number; description: string; targetAmount: number; created: number }

/** The user's goal, with what was earned since it began. */
export function goalOf(db: Database, userId: number | undefined) {
  const goal = db.get<GoalRow>('SELECT * FROM goals WHERE userId = ?', userId)
  if (!goal) return undefined
  const progressAmount = earningsOf(completedSales(db, userId).filter(({ sold }) => (sold ?? 0) >= goal.created))
  return { ...goal, progressAmount, isCompleted: progressAmount >= goal.targetAmount }
}
