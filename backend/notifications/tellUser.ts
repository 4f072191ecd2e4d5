import { sendToOutbox } from '../control/outbox.ts'
import type { Database } from '../frame/database.ts'
import { wantsNotification } from './notificationSettings.ts'
import type { SettingName } from './topics.ts'

/** Sends a push if a phone of the user takes them and this topic is switched on. Answers whether it was sent. */
export function tellUser(db: Database, userId: number, topic: SettingName, message: { text: string; link: string }) {
  const hasPhone = db.number('SELECT count(*) FROM push_tokens WHERE userId = ?', userId) > 0
  if (!hasPhone || !wantsNotification(db, userId, topic)) return false
  sendToOutbox(db, { channel: 'push', recipient: String(userId), ...message })
  return true
}
