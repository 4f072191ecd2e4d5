import type { Database } from './database.ts'

type Settings = {
  signingKey: string
  tablesDigest: string
  isInMaintenance: boolean
  isNextTokenShort: boolean
  flagSet: 'A' | 'B'
  flagOverrides: Record<string, number>
}

export const SETTINGS_TABLE = 'CREATE TABLE IF NOT EXISTS settings (name TEXT PRIMARY KEY, value JSON NOT NULL);'

export function readSetting<Name extends keyof Settings>(db: Database, name: Name) {
  return db.get<{ value: Settings[Name] }>('SELECT value FROM settings WHERE name = ?', name)?.value
}

export function writeSetting<Name extends keyof Settings>(db: Database, name: Name, value: Settings[Name]) {
  db.run('INSERT OR REPLACE INTO settings VALUES (?, ?)', name, JSON.stringify(value))
}
