import type { Database } from '../frame/database.ts'
import { sumOf } from '../money/money.ts'
import { completedSales } from '../orders/orders.ts'

type GoalRow = { id: number; description: string; targetAmount: number; created: number }

/** The user's goal, with what was earned since it began. */
export function goalOf(db: Database, userId: number | undefined) {
  const goal = db.get<GoalRow>('SELECT * FROM goals WHERE userId = ?', userId)
  if (!goal) return undefined
  const sales = completedSales(db, userId).filter(({ created }) => created >= goal.created)
  const progressAmount = sumOf(sales, ({ earnings }) => earnings)
  return { ...goal, progressAmount, isCompleted: progressAmount >= goal.targetAmount }
}
