import { api, type Fields } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import type { Viewer } from '../frame/routing.ts'
import { DAY, MINUTE, now } from '../frame/time.ts'
import { createMatch } from '../items/itemQuery.ts'
import { type ItemRow, itemNumber, newestItemNumber } from '../items/items.ts'
import { defaultZipCodeOf } from '../places/addresses.ts'
import { GUESSED_ZIP_CODE } from '../places/zipCodes.ts'
import { withNarrowestCategories } from './facets.ts'
import { findMatches } from './searchItems.ts'

const MAX_PREVIEWS = 10
const UNDO_SECONDS = MINUTE

export const SAVED_SEARCH_TABLES = `
  CREATE TABLE savedSearches (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL,
    criteria JSON NOT NULL,
    seenItemNumber INTEGER NOT NULL,
    told TIME,
    used TIME NOT NULL,
    pinned TIME NOT NULL DEFAULT 0,
    removed TIME
  );
  CREATE TABLE searchPlaces (userId INTEGER PRIMARY KEY, zipCode TEXT NOT NULL, isAssumed BOOLEAN NOT NULL);`

type SavedSearchRow = {
  id: number
  userId: number
  criteria: object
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

export function markSeen({ db, userId }: Viewer, id: number) {
  const sql = 'UPDATE savedSearches SET seenItemNumber = ?, used = ? WHERE id = ? AND userId = ?'
  db.run(sql, newestItemNumber(db), now(), id, userId)
}

/** Only a search tells the ZIP code that its phone holds: a chosen one, or the one that it was given here. */
export function rememberPlace({ db, userId }: Viewer, zipCode: string) {
  const isAssumed = zipCode === (defaultZipCodeOf(db, userId) ?? GUESSED_ZIP_CODE)
  if (userId) db.run('INSERT OR REPLACE INTO searchPlaces VALUES (?, ?, ?)', userId, zipCode, isAssumed)
}

/** Where the user's searches measure distances from. Unknown, it leaves no item out: only a search itself may guess. */
export function searchPlaceOf(db: Database, userId: number | undefined) {
  const home = defaultZipCodeOf(db, userId)
  const sql = 'SELECT zipCode, isAssumed FROM searchPlaces WHERE userId = ?'
  const known = db.get<{ zipCode: string; isAssumed: boolean }>(sql, userId)
  // People move, and an assumed place moves with them.
  return (known?.isAssumed && home) || known?.zipCode || home
}

/** A user's saved searches, the latest first, each with other people's matches, the newest first. */
export function savedSearchesOf(db: Database, userId: number | undefined) {
  const rows = db.all<SavedSearchRow>(
    'SELECT * FROM savedSearches WHERE userId = ? AND removed IS NULL ORDER BY id DESC',
    userId,
  )
  return rows.map((row) => {
    const criteria = api.SearchCriteria.fromObject(row.criteria)
    const matches = findMatches(db, new api.SearchCriteria({ ...criteria, sort: api.SearchCriteria.Sort.NEWEST }), {
      zipCode: searchPlaceOf(db, userId),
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
    return createMatch(criteria, { zipCode: searchPlaceOf(db, row.userId) })(item) > 0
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
