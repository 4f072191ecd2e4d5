import { api } from '../../src/schema/api.ts'
import { byFrequency } from '../frame/byFrequency.ts'
import type { Database } from '../frame/database.ts'
import { countHashtags, normalizeHashtag } from '../items/hashtags.ts'
import { queryItems } from '../items/itemQuery.ts'

/** The hashtags that are named like the query, then those on the items that it finds. */
export function hashtagsFor(db: Database, query: string) {
  const wanted = normalizeHashtag(query).replaceAll(' ', '')
  if (!wanted) return []
  const counts = countHashtags(db)
  const named = [...counts.keys()].filter((name) => name.startsWith(wanted))
  const items = queryItems(db, { keyword: query, status: [api.Item.Status.ON_SALE] })
  const used = byFrequency(items.flatMap(({ hashtags }) => hashtags)).map(([name]) => name)
  return [...new Set([...named, ...used])].map((name) => new api.Hashtag({ name, itemCount: counts.get(name) }))
}

export const threadOfHashtag = (name: string) => `#${name}`
