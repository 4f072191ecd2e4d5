import type { Database } from '../frame/database.ts'
import { now } from '../frame/time.ts'

export type OutboxMessage = {
  channel: 'sms' | 'call' | 'email' | 'push'
  /** A phone number, an e-mail address or a user's id. */
  recipient: string
  text: string
  code?: string | null
  /** A link to our own pages is stored as a path: a forged Host in a request could lead the reader elsewhere. */
  link?: string | null
}

/** Stands in for everything that would leave the backend: the control page shows it. */
export function sendToOutbox(db: Database, message: OutboxMessage) {
  db.insert('outbox', { ...message, created: now() })
}
