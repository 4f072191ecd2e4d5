import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { now } from '../frame/time.ts'

export const REPORT_TABLES = `
  CREATE TABLE reports (
    id INTEGER PRIMARY KEY, userId INTEGER, typeId INTEGER NOT NULL, itemId TEXT NOT NULL, commentId TEXT NOT NULL,
    text TEXT NOT NULL, created TIME NOT NULL,
    UNIQUE (userId, typeId, itemId, commentId, text) ON CONFLICT IGNORE
  );`

export type Report = {
  /** Visitors who aren't signed in can report an item too. */
  userId?: number | null
  /** A `ContactRequest.TypeId`, or one of the reasons that it has no name for. */
  typeId: number
  itemId: string
  commentId: string
  text: string
}

export function fileReport(db: Database, report: Report) {
  db.insert('reports', { ...report, created: now() })
}

export const isReportedBy = (db: Database, userId: number | undefined, commentId: string) =>
  db.number(
    'SELECT count(*) FROM reports WHERE userId = ? AND typeId = ? AND commentId = ?',
    userId,
    api.ContactRequest.TypeId.COMMENT,
    commentId,
  ) > 0
