import { api } from '../../src/schema/api.ts'
import { badInput } from '../frame/refusal.ts'
import { type Feature, route, routeWithBody, slowRoute } from '../frame/routing.ts'
import { DAY, now } from '../frame/time.ts'
import { completedSales } from '../orders/orders.ts'
import { BEN, CROWD_SELLER_IDS } from '../users/sampleUsers.ts'
import { getUser } from '../users/users.ts'
import { CUSTOM_TYPE, GOAL_TYPES, goalOf } from './goals.ts'
import { drawMilestones } from './milestonePictures.ts'

const [DANA] = CROWD_SELLER_IDS
const MAX_TARGET = 100_000_000
const MAX_DESCRIPTION_LENGTH = 60

export const goalsFeature: Feature = {
  tables: `
    CREATE TABLE goals (
      id INTEGER PRIMARY KEY AUTOINCREMENT, userId INTEGER NOT NULL UNIQUE, typeId INTEGER NOT NULL,
      description TEXT NOT NULL, targetAmount INTEGER NOT NULL, created TIME NOT NULL
    );`,
  seed(db) {
    const goal = (userId: number | undefined, description: string, targetAmount: number, days: number) =>
      db.insert('goals', { userId, typeId: CUSTOM_TYPE, description, targetAmount, created: now() - days * DAY })
    goal(BEN, 'New bike', 120_000, 60)
    goal(DANA, 'Movie night', 1000, 120)
  },

  routes: [
    route('GET /v1/goal/presets', api.GoalStartPreset, () => ({
      descriptionHint: 'A new guitar',
      types: [...GOAL_TYPES].map(([id, name]) => new api.GoalType({ id, name })),
    })),

    route('GET /v1/goal/latest', api.Goal, ({ db, userId }) => {
      const goal = goalOf(db, userId)
      if (!goal) return {}
      const { id, typeId, description, targetAmount, created } = goal
      const completed = goal.isCompleted ? id : undefined
      return { id, typeId, description, targetAmount, created, completed, typeDetail: GOAL_TYPES.get(typeId) }
    }),

    routeWithBody('POST /v1/goal/edit', api.GoalStartRequest, api.Empty, ({ db, requireUser }, request) => {
      const userId = requireUser()
      const { targetAmount, goalTypeId: typeId } = request
      const description = typeId === CUSTOM_TYPE ? request.description.trim() : ''
      if (!GOAL_TYPES.has(typeId) || (typeId === CUSTOM_TYPE && !description))
        throw badInput('Say what you’re saving for.')
      if (description.length > MAX_DESCRIPTION_LENGTH) throw badInput('Describe your goal in at most 60 characters.')
      if (targetAmount <= 0 || targetAmount > MAX_TARGET) throw badInput('Choose an amount of up to $1,000,000.')

      const goal = goalOf(db, userId)
      if (goal && !goal.isCompleted) {
        if (targetAmount <= goal.progressAmount)
          throw badInput('You’ve already earned that much. Choose a higher amount.')
        db.update('goals', goal.id, { typeId, description, targetAmount })
      } else {
        // A new id, since the app celebrates each id once.
        db.run('DELETE FROM goals WHERE userId = ?', userId)
        db.insert('goals', { userId, typeId, description, targetAmount, created: now() })
      }
      return {}
    }),

    route('POST /v1/goal/delete', api.Empty, ({ db, requireUser }) => {
      db.run('DELETE FROM goals WHERE userId = ?', requireUser())
      return {}
    }),

    slowRoute('POST /v1/users/self/share_previews', api.PostUserSharePreviewsResponse, ({ db, requireUser }) => {
      const { id, name } = getUser(db, requireUser())
      const sales = completedSales(db, id)
      return async () => ({ shareImagePreviews: await drawMilestones(name, sales) })
    }),
  ],
}
