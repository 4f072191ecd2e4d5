import type { Database } from '../frame/database.ts'
import { badInput } from '../frame/refusal.ts'
import { publicItems } from '../items/items.ts'
import { findUpload, uploadPath } from '../pictures/uploads.ts'

const MAX_PHOTOS = 12

function ownPathsOf(db: Database, userId: number) {
  return new Set(
    db.column<string>(
      `SELECT value FROM items, json_each(photos) WHERE sellerId = ?1
       UNION SELECT value FROM drafts, json_each(sellItem, '$.photos') WHERE userId = ?1`,
      userId,
    ),
  )
}

/** `photos` holds ids of uploads, also of those from before the sign-in, and addresses that the backend has sent. */
export function toPhotoPaths(db: Database, userId: number, photos: string[]) {
  if (photos.length > MAX_PHOTOS) throw badInput(`A listing has up to ${MAX_PHOTOS} photos.`)
  const ownPaths = ownPathsOf(db, userId)
  return photos.map((photo) => {
    const path = URL.parse(photo)?.pathname
    if (path && ownPaths.has(path)) return path
    const upload = findUpload(db, path?.replace(uploadPath(''), '') ?? photo)
    if (upload && (upload.userId ?? userId) === userId) return uploadPath(upload.id)
    throw badInput('We can’t find one of your photos. Please add it again.')
  })
}

/** Stands in for recognizing a thing: it knows only a picture that some listing has. */
export function findItemByPhoto(db: Database, photoId: string) {
  const upload = findUpload(db, photoId)
  if (!upload) return undefined
  const twins = db.column<string>(
    'SELECT id FROM uploads WHERE bytes = (SELECT bytes FROM uploads WHERE id = ?)',
    upload.id,
  )
  return [...publicItems(db).values()].find(({ photos }) => twins.some((id) => photos.includes(uploadPath(id))))
}
