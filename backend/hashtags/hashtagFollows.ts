import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import type { SortKey } from '../frame/paging.ts'
import { now } from '../frame/time.ts'
import { itemNumber, newestItemNumber, publicItems } from '../items/items.ts'

const Kind = api.FollowingHashtagsSortKind

export const HASHTAG_FOLLOW_TABLES = `
  CREATE TABLE hashtagFollows (
    id INTEGER PRIMARY KEY AUTOINCREMENT, userId INTEGER NOT NULL, name TEXT NOT NULL,
    isPinned BOOLEAN NOT NULL DEFAULT 0, seenItemNumber INTEGER NOT NULL, used TIME NOT NULL,
    UNIQUE (name, userId) ON CONFLICT IGNORE
  );`

type FollowRow = {
  id: number
  name: string
  isPinned: boolean
  /** Of the newest listing when the hashtag was followed or last opened. */
  seenItemNumber: number
  used: number
}

export type Follow = FollowRow & { newItemCount: number }

export const followerIdsOf = (db: Database, name: string) =>
  db.column<number>('SELECT userId FROM hashtagFollows WHERE name = ?', name)

export function followHashtag(db: Database, userId: number, name: string, seenItemNumber = newestItemNumber(db)) {
  db.insert('hashtagFollows', { userId, name, seenItemNumber, used: now() })
}

/** Only other people's listings are news. */
export function followsOf(db: Database, userId: number | undefined): Follow[] {
  const follows = db.all<FollowRow>('SELECT * FROM hashtagFollows WHERE userId = ?', userId)
  const items = [...publicItems(db).values()].filter(
    ({ status, sellerId }) => status === api.Item.Status.ON_SALE && sellerId !== userId,
  )
  return follows.map((follow) => ({
    ...follow,
    newItemCount: items.filter(
      (item) => item.hashtags.includes(follow.name) && itemNumber(item) > follow.seenItemNumber,
    ).length,
  }))
}

export const hasUnseenHashtagItems = (db: Database, userId: number | undefined) =>
  followsOf(db, userId).some(({ newItemCount }) => newItemCount > 0)

/** The first is the usual one. */
export const SORT_ORDERS = new Map<api.FollowingHashtagsSortKind, (follow: Follow) => SortKey>([
  [Kind.FOLLOWING_HASHTAGS_SORT_KIND_RECENTLY_ADDED, () => []],
  [Kind.FOLLOWING_HASHTAGS_SORT_KIND_NO_OF_NEW_RESULTS, ({ newItemCount }) => [-newItemCount]],
  // The 0 puts "art" before "artisan".
  [Kind.FOLLOWING_HASHTAGS_SORT_KIND_ALPHABETICALLY_ASC, ({ name }) => [...Buffer.from(name), 0]],
  [Kind.FOLLOWING_HASHTAGS_SORT_KIND_MOST_RECENTLY_USED, ({ used }) => [-used]],
])
