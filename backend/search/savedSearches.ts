import { api, type Fields } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import type { Viewer } from '../frame/routing.ts'
import { DAY, MINUTE, now } from '../frame/time.ts'
import { createMatch } from '../items/itemQuery.ts'
import { type ItemRow, itemNumber, newestItemNumber } from '../items/items.ts'
import { defaultZipCodeOf } from '../places/addresses.ts'
import { withNarrowestCategories } from './facets.ts'
import { findMatches } from './searchItems.ts'

const MAX_PREVIEWS = 10
const UNDO_SECONDS = MINUTE

export const SAVED_SEARCH_TABLES = `
  CREATE TABLE savedSearches (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL,
    criteria JSON NOT NULL,
    zipCode TEXT,
    seenItemNumber INTEGER NOT NULL,
    told TIME,
    used TIME NOT NULL,
    pinned TIME NOT NULL DEFAULT 0,
    removed TIME
  );`

type SavedSearchRow = {
  id: number
  userId: number
  criteria: object
  /** Where its distance was last measured from. */
  zipCode: string | null
  /** Of the newest listing when the search last ran. Times are too coarse: one second can hold a run and a listing. */
  seenItemNumber: number
  /** When its latest find was pushed. */
  told: number | null
  used: number
  pinned: number
}

/** The same for criteria that differ only in their sort, the order of their lists, or unset and zero. */
function identityOf(criteria: object) {
  const { sort: _, ...fields } = api.SearchCriteria.toObject(api.SearchCriteria.fromObject(criteria), {
    defaults: true,
    longs: String,
  })
  return JSON.stringify(fields, (_, value) => (Array.isArray(value) ? value.toSorted() : value))
}

export function saveSearch(db: Database, userId: number, fields: Fields<api.SearchCriteria>) {
  const criteria = new api.SearchCriteria(fields).toJSON()
  // A search that was just removed comes back with its place and its pin.
  db.run('DELETE FROM savedSearches WHERE removed < ?', now() - UNDO_SECONDS)
  const held = db
    .all<SavedSearchRow>('SELECT * FROM savedSearches WHERE userId = ?', userId)
    .find((row) => identityOf(row.criteria) === identityOf(criteria))
  if (!held) return db.insert('savedSearches', { userId, criteria, seenItemNumber: newestItemNumber(db), used: now() })
  db.update('savedSearches', held.id, { removed: null })
  return held.id
}

export function markSeen({ db, userId }: Viewer, id: number, zipCode: string) {
  db.run(
    'UPDATE savedSearches SET seenItemNumber = ?, used = ?, zipCode = ? WHERE id = ? AND userId = ?',
    newestItemNumber(db),
    now(),
    zipCode || null,
    id,
    userId,
  )
}

const zipCodeOf = (db: Database, { zipCode, userId }: SavedSearchRow) => zipCode ?? defaultZipCodeOf(db, userId)

/** A user's saved searches, the latest first, each with other people's matches, the newest first. */
export function savedSearchesOf(db: Database, userId: number | undefined) {
  const rows = db.all<SavedSearchRow>(
    'SELECT * FROM savedSearches WHERE userId = ? AND removed IS NULL ORDER BY id DESC',
    userId,
  )
  return rows.map((row) => {
    const criteria = api.SearchCriteria.fromObject(row.criteria)
    const matches = findMatches(db, new api.SearchCriteria({ ...criteria, sort: api.SearchCriteria.Sort.NEWEST }), {
      zipCode: zipCodeOf(db, row),
    }).filter(({ sellerId }) => sellerId !== userId)
    const newItemCount = matches.filter(
      (item) => itemNumber(item) > row.seenItemNumber || (item.released ?? 0) > row.used,
    ).length
    return { ...row, criteria, matches, newItemCount }
  })
}

export type SavedSearch = ReturnType<typeof savedSearchesOf>[number]

export const hasUnseenSavedSearchItems = (db: Database, userId: number | undefined) =>
  savedSearchesOf(db, userId).some(({ newItemCount }) => newItemCount > 0)

/** Other people's searches that find a new item, but for those that told of one within the last day. */
export function searchesToTellOf(db: Database, item: ItemRow) {
  const sql = 'SELECT * FROM savedSearches WHERE removed IS NULL AND userId != ? AND coalesce(told, 0) <= ?'
  return db.all<SavedSearchRow>(sql, item.sellerId, now() - DAY).filter((row) => {
    const criteria = withNarrowestCategories(api.SearchCriteria.fromObject(row.criteria))
    return createMatch(criteria, { zipCode: zipCodeOf(db, row) })(item) > 0
  })
}

export function markTold(db: Database, searches: SavedSearchRow[]) {
  for (const { id } of searches) db.update('savedSearches', id, { told: now() })
}

export function toSearchCondition({ url }: Viewer, { id, criteria, matches, newItemCount, pinned }: SavedSearch) {
  const previewItems = matches
    .slice(0, MAX_PREVIEWS)
    .map(({ id, photos }) => new api.SearchCondition.PreviewItem({ itemId: id, photoUrl: url(photos[0] ?? '') }))
  return new api.SearchCondition({ id, criteria, newItemCount, previewItems, pinnedTimestamp: pinned })
}
