/*
 * Fills the `likes` table with sample data: a random crowd for public items, and a chosen handful
 * for each of three sample users. Both lists are built first and inserted together at the end.
 */
import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { createDice } from '../frame/dice.ts'
import { now } from '../frame/time.ts'
import { type ItemRow, isPublic, isSold, selectItems } from '../items/items.ts'
import { ANA, BEN, CORA, CROWD_IDS } from '../users/sampleUsers.ts'

export function seedLikes(db: Database) {
  const dice = createDice(4)
  const items = dice.shuffle(selectItems(db, '').filter(isPublic))
  const like = (userId: number, item: ItemRow) => ({
    userId,
    itemId: item.id,
    created: dice.between(item.created, now()),
  })

  const byCrowd = items.flatMap((item) => {
    const likers = dice.shuffle(CROWD_IDS.filter((id) => id !== item.sellerId))
    // The cube keeps most counts low: a fraction of 0.5 gives 3 likes, 0.9 gives 18, and none
    // gives 25.
    return likers.slice(0, Math.floor(25 * dice.fraction() ** 3)).map((userId) => like(userId, item))
  })

  const byCast = [ANA, BEN, CORA].flatMap((userId, turn) => {
    // Each user starts 100 items further on, so that their choices differ.
    const others = items.slice(turn * 100).filter((item) => item.sellerId !== userId && item.buyerId !== userId)
    const onSale = others.filter(({ status }) => status === api.Item.Status.ON_SALE)
    const chosen = [
      ...onSale.filter(({ originalPrice }) => originalPrice === null).slice(0, userId === ANA ? 7 : 2),
      ...onSale.filter(({ originalPrice }) => originalPrice !== null).slice(0, 3),
      ...others.filter(isSold).slice(0, 2),
    ]
    return chosen.map((item) => like(userId, item))
  })

  // Ids must rise with time, as the history sorts and pages by them.
  for (const row of [...byCrowd, ...byCast].sort((a, b) => a.created - b.created)) db.insert('likes', row)
}
