import type { Feature } from '../frame/routing.ts'
import { DAY, now } from '../frame/time.ts'
import { BEN, CROWD_SELLER_IDS } from '../users/sampleUsers.ts'

const [DANA] = CROWD_SELLER_IDS

export const goalsFeature: Feature = {
  tables: `
    CREATE TABLE goals (
      id INTEGER PRIMARY KEY AUTOINCREMENT, userId INTEGER NOT NULL UNIQUE,
      description TEXT NOT NULL, targetAmount INTEGER NOT NULL, created TIME NOT NULL
    );`,
  seed(db) {
    db.insert('goals', { userId: BEN, description: 'New bike', targetAmount: 120_000, created: now() - 60 * DAY })
    db.insert('goals', { userId: DANA, description: 'Movie night', targetAmount: 1000, created: now() - 120 * DAY })
  },
}
