import type { Database } from '../frame/database.ts'
import { now } from '../frame/time.ts'
import { type ItemRow, publicItemsAmong } from './items.ts'

export const VIEW_TABLES = `
  CREATE TABLE item_views (
    id INTEGER PRIMARY KEY AUTOINCREMENT, userId INTEGER NOT NULL, itemId TEXT NOT NULL, created TIME NOT NULL,
    UNIQUE (userId, itemId) ON CONFLICT REPLACE
  );`

/** A seller's look at their own item doesn't count. */
export function recordView(db: Database, userId: number | undefined, item: ItemRow) {
  if (userId === item.sellerId) return
  db.run('UPDATE items SET pageViews = pageViews + 1 WHERE id = ?', item.id)
  if (userId !== undefined) db.insert('item_views', { userId, itemId: item.id, created: now() })
}

/** The latest first. */
export const recentlyViewedItems = (db: Database, userId: number | undefined) =>
  publicItemsAmong(db, db.column('SELECT itemId FROM item_views WHERE userId = ? ORDER BY id DESC', userId))

/** 0 when the user hasn't opened the item's page. */
export const lastViewOf = (db: Database, userId: number | undefined, itemId: string) =>
  db.number('SELECT created FROM item_views WHERE itemId = ? AND userId = ?', itemId, userId)

/** Ids of views rise with time. */
export const viewIdOf = (db: Database, userId: number | undefined, itemId: string) =>
  db.number('SELECT id FROM item_views WHERE itemId = ? AND userId = ?', itemId, userId)
