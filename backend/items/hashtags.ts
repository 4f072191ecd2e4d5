import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'

export const normalizeHashtag = (text: string) => text.trim().replace(/^#/, '').toLowerCase()

/** How many items on sale carry each hashtag, the most used first. */
export function countHashtags(db: Database) {
  const rows = db.all<{ name: string; itemCount: number }>(
    `SELECT value AS name, count(*) AS itemCount FROM items, json_each(hashtags)
     WHERE status = ? GROUP BY value ORDER BY itemCount DESC, value`,
    api.Item.Status.ON_SALE,
  )
  return new Map(rows.map(({ name, itemCount }) => [name, itemCount]))
}
