import { createHmac, hash, timingSafeEqual } from 'node:crypto'
import type { Database } from './database.ts'
import { readSetting } from './settings.ts'

function signatureOf(db: Database, purpose: string, content: string) {
  const key = readSetting(db, 'signingKey')
  if (!key) throw new Error('The database has no signing key')
  return createHmac('sha256', key).update(`${purpose}.${content}`).digest('base64url')
}

/** A text that holds the value, and that only this backend can have made for this purpose. */
export function seal(db: Database, purpose: string, value: object) {
  const content = Buffer.from(JSON.stringify(value)).toString('base64url')
  return `${content}.${signatureOf(db, purpose, content)}`
}

/** Nothing for a text that was changed, or sealed for another purpose. */
export function unseal<Value>(db: Database, purpose: string, text: string): Value | undefined {
  const [content = ''] = text.split('.')
  const given = Buffer.from(text)
  const expected = Buffer.from(`${content}.${signatureOf(db, purpose, content)}`)
  if (given.length !== expected.length || !timingSafeEqual(given, expected)) return undefined
  return JSON.parse(Buffer.from(content, 'base64url').toString())
}

/** Tells texts apart without showing them. */
export const fingerprint = (text: string) => hash('sha256', text).slice(0, 12)
