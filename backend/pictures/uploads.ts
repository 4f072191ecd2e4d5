import { hash } from 'node:crypto'
import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput } from '../frame/refusal.ts'
import { type Feature, routeWithBody } from '../frame/routing.ts'

const MAX_BYTES = 10 * 1024 * 1024

/** By how the file begins, in hex. Nothing that a browser would run, such as SVG. */
const TYPES: [type: string, start: RegExp][] = [
  ['image/jpeg', /^ffd8ff/],
  ['image/png', /^89504e470d0a1a0a/],
  ['image/webp', /^52494646.{8}57454250/],
  ['image/gif', /^474946383[79]61/],
]

type UploadRow = { id: string; userId: number | null; type: string; bytes: Uint8Array }

/** Answers the picture's id; the same bytes from the same user get the same one. */
export function storeUpload(db: Database, userId: number | undefined, bytes: Uint8Array) {
  // A request in JSON can bring a plain list in place of bytes.
  if (!(bytes instanceof Uint8Array)) throw badInput('This file isn’t a photo.')
  if (bytes.length > MAX_BYTES) throw badInput('This photo is larger than 10 MB.')
  const start = Buffer.from(bytes.subarray(0, 12)).toString('hex')
  const [type] = TYPES.find(([, pattern]) => pattern.test(start)) ?? []
  if (!type) throw badInput('This file isn’t a photo.')
  const id = hash('sha256', `${userId} ${hash('sha256', bytes)}`).slice(0, 32)
  db.run('INSERT OR IGNORE INTO uploads (id, userId, type, bytes) VALUES (?, ?, ?, ?)', id, userId, type, bytes)
  return id
}

export const findUpload = (db: Database, id: string) => db.get<UploadRow>('SELECT * FROM uploads WHERE id = ?', id)

/** To be stored as it is and sent through `url`. */
export const uploadPath = (id: string) => `/img/upload/${id}`

export const uploadsFeature: Feature = {
  tables: 'CREATE TABLE uploads (id TEXT PRIMARY KEY, userId INTEGER, type TEXT NOT NULL, bytes BLOB NOT NULL);',
  routes: [
    // A visitor takes the photos first, and signs in only to list.
    routeWithBody(
      'POST /v1/temp/photo',
      api.PhotoUploadRequest,
      api.PhotoUploadResponse,
      ({ db, userId }, { data }) => ({ id: storeUpload(db, userId, data) }),
    ),
  ],
}
