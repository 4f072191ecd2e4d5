/*
 * Stores the drafts of listings and turns them into messages. A draft's item is kept as JSON with
 * photo paths, and becomes a `SellItem` again on reading; the paths become addresses only for the
 * viewer. The form's token ties a draft to the item that the form is listed as, which is how a
 * save or a listing that comes twice is recognised.
 */
import { randomUUID } from 'node:crypto'
import { api, type Fields } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import type { Viewer } from '../frame/routing.ts'
import { now } from '../frame/time.ts'
import { isDeleted, selectItems } from '../items/items.ts'

export const DRAFT_TABLES = `
  CREATE TABLE drafts (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL,
    exhibitToken TEXT NOT NULL,
    sellItem JSON NOT NULL,
    offerConfig JSON,
    pendingBrandName TEXT NOT NULL DEFAULT '',
    templateId TEXT,
    isSaved BOOLEAN NOT NULL DEFAULT 1,
    created TIME NOT NULL,
    updated TIME NOT NULL
  );`

export type DraftRow = {
  id: number
  userId: number
  /**
   * Names the form rather than the row. A draft made without a form gets a random one.
   */
  exhibitToken: string
  /** The JSON form of a `SellItem` whose photos are paths. */
  sellItem: object
  /** The JSON form of an `OfferConfig`. */
  offerConfig: object | null
  pendingBrandName: string
  templateId: string | null
  /** False for a template's draft until its user picks or saves it. */
  isSaved: boolean
  created: number
  updated: number
}

/**
 * Drafts made from templates stay out until they are saved.
 */
export const savedDraftsOf = (db: Database, userId: number | undefined) =>
  db.all<DraftRow>('SELECT * FROM drafts WHERE userId = ? AND isSaved', userId)

/**
 * The user is part of the condition, so somebody else's draft is simply not found.
 */
export const findDraft = (db: Database, userId: number | undefined, draftItemId: string) =>
  db.get<DraftRow>('SELECT * FROM drafts WHERE userId = ? AND id = ?', userId, draftItemId)

/** The draft that a form names, else the one that it was saved as. */
export const findDraftOfForm = (db: Database, userId: number, form: { draftItemId: string; exhibitToken: string }) =>
  findDraft(db, userId, form.draftItemId) ??
  db.get<DraftRow>('SELECT * FROM drafts WHERE userId = ? AND exhibitToken = ?', userId, form.exhibitToken)

/** The item that a form has been listed as. */
export const findItemOfForm = (db: Database, sellerId: number, exhibitToken: string) =>
  selectItems(db, 'WHERE sellerId = ? AND exhibitToken = ?', sellerId, exhibitToken).find((item) => !isDeleted(item))

export const sellItemOf = ({ sellItem }: DraftRow) => api.SellItem.fromObject(sellItem)

/**
 * `rest` comes last and wins over the defaults: a saved form brings its own token, and the samples
 * bring earlier times.
 */
export function createDraft(db: Database, userId: number, item: Fields<api.SellItem>, rest?: Partial<DraftRow>) {
  const sellItem = new api.SellItem(item).toJSON()
  return db.insert('drafts', { userId, sellItem, exhibitToken: randomUUID(), created: now(), updated: now(), ...rest })
}

/**
 * Deletes by id alone, so the caller must have looked the draft up for its user.
 */
export const deleteDraft = (db: Database, { id }: DraftRow) => db.run('DELETE FROM drafts WHERE id = ?', id)

export function toDraftItem({ url }: Viewer, draft: DraftRow) {
  const item = sellItemOf(draft)
  return new api.DraftItem({
    draftItemId: String(draft.id),
    sellItem: new api.SellItem({ ...item, photos: item.photos.map(url) }),
    offerConfig: draft.offerConfig && api.OfferConfig.fromObject(draft.offerConfig),
    pendingBrandName: draft.pendingBrandName,
    exhibitToken: draft.exhibitToken,
    type: draft.isSaved ? api.DraftItem.Type.USER : api.DraftItem.Type.TEMPLATE,
    created: draft.created,
    updated: draft.updated,
  })
}
