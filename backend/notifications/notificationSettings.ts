import type { Database } from '../frame/database.ts'
import { CATEGORIES, type SettingName } from './topics.ts'

export const NOTIFICATION_TABLES = `
  CREATE TABLE notification_switches (
    userId INTEGER NOT NULL, name TEXT NOT NULL, isOn BOOLEAN NOT NULL, PRIMARY KEY (userId, name)
  );
  CREATE TABLE seller_updates (userId INTEGER NOT NULL, sellerId INTEGER NOT NULL, PRIMARY KEY (userId, sellerId));
  CREATE TABLE held_news (itemId TEXT PRIMARY KEY);`

export const METHODS = ['Type_PUSH', 'Type_SMS', 'Type_EMAIL'] as const
export type MethodName = (typeof METHODS)[number]

export const SETTINGS = CATEGORIES.flatMap(({ topics }) => Object.values(topics).flat())

export const methodOf = (setting: SettingName) =>
  METHODS.find((method) => setting.startsWith(`${method}_`)) ?? 'Type_PUSH'

export const settingsOf = (method: MethodName) => SETTINGS.filter((setting) => methodOf(setting) === method)

/** Until the user says otherwise, everything is on but text messages. */
export function isSwitchedOn(db: Database, userId: number, name: MethodName | SettingName) {
  const sql = 'SELECT isOn FROM notification_switches WHERE userId = ? AND name = ?'
  return db.get<{ isOn: boolean }>(sql, userId, name)?.isOn ?? name !== 'Type_SMS'
}

export function setSwitch(db: Database, userId: number, name: MethodName | SettingName, isOn: boolean) {
  db.run('INSERT OR REPLACE INTO notification_switches VALUES (?, ?, ?)', userId, name, Number(isOn))
}

/** A setting keeps its own switch while its whole method is off, so that it comes back as it was. */
export const wantsNotification = (db: Database, userId: number, setting: SettingName) =>
  isSwitchedOn(db, userId, methodOf(setting)) && isSwitchedOn(db, userId, setting)

/** Who hears of a seller's new items. Their bell counts only while they follow the seller. */
export const sellerUpdateReaders = (db: Database, sellerId: number) =>
  db.column<number>(
    'SELECT followerId FROM follows WHERE userId = ?1 AND followerId IN (SELECT userId FROM seller_updates WHERE sellerId = ?1)',
    sellerId,
  )

export const wantsSellerUpdates = (db: Database, userId: number | undefined, sellerId: number) =>
  userId !== undefined && sellerUpdateReaders(db, sellerId).includes(userId)
