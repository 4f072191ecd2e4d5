import { api } from '../../src/schema/api.ts'
import type { Database, Reading } from '../frame/database.ts'

export const normalizeHashtag = (text: string) => text.trim().replace(/^#/, '').toLowerCase()

const HASHTAG_COUNTS: Reading<ReadonlyMap<string, number>> = {
  tables: ['items'],
  read(db) {
    const rows = db.all<{ name: string; itemCount: number }>(
      `SELECT value AS name, count(*) AS itemCount FROM items, json_each(hashtags)
       WHERE status = ? GROUP BY value ORDER BY itemCount DESC, value`,
      api.Item.Status.ON_SALE,
    )
    return new Map(rows.map(({ name, itemCount }) => [name, itemCount]))
  },
}

/** How many items on sale carry each hashtag, the most used first. */
export const countHashtags = (db: Database) => db.kept(HASHTAG_COUNTS)
