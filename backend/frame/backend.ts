import { randomBytes } from 'node:crypto'
import { join, parse } from 'node:path'
import { Faults } from '../control/faults.ts'
import { RequestLog } from '../control/requestLog.ts'
import { Database } from './database.ts'
import { type Control, createRouter, type Feature } from './routing.ts'
import { readSetting, SETTINGS_TABLE, writeSetting } from './settings.ts'
import { fingerprint } from './signing.ts'

const LASTING_TABLES = ['settings', 'sessions']

export type Backend = {
  db: Database
  faults: Faults
  log: RequestLog
  controls: Control[]
  findRoute: ReturnType<typeof createRouter>
  /** Brings the sample data back; the signing key and the sample users' sessions stay. */
  reset(): void
  /** Lets every feature do what has fallen due. */
  runDue(): void
}

function keepFormerData(db: Database, databasePath: string) {
  const { dir, name, ext } = parse(databasePath)
  const copy = join(dir, `${name}-${new Date().toISOString().slice(0, 19).replaceAll(':', '-')}${ext}`)
  // The file alone lacks what still stands in its write-ahead log.
  db.run('VACUUM INTO ?', copy)
  console.log(`The tables have changed: the backend begins again from the sample data. Your former data is in ${copy}`)
}

export function createBackend(features: Feature[], databasePath: string): Backend {
  const db = new Database(databasePath)
  const tables = features.map((feature) => feature.tables ?? '').join('\n')

  function reset() {
    db.transaction(() => {
      for (const table of db.tableNames()) if (!LASTING_TABLES.includes(table)) db.define(`DROP TABLE ${table}`)
      db.run("DELETE FROM settings WHERE name != 'signingKey'")
      db.define(tables)
      for (const feature of features) feature.seed?.(db)
      writeSetting(db, 'tablesDigest', fingerprint(tables))
    })
  }

  db.define(SETTINGS_TABLE)
  if (!readSetting(db, 'signingKey')) writeSetting(db, 'signingKey', randomBytes(32).toString('hex'))
  const formerDigest = readSetting(db, 'tablesDigest')
  // There are no migrations: a database with other tables than the code's begins again from the sample data.
  if (formerDigest !== fingerprint(tables)) {
    if (formerDigest) keepFormerData(db, databasePath)
    // Otherwise a phone could stay signed in, as the sample user who now has its former user's id.
    db.define('DROP TABLE IF EXISTS sessions')
    reset()
  }

  return {
    db,
    faults: new Faults(),
    log: new RequestLog(),
    controls: features.flatMap((feature) => feature.controls ?? []),
    findRoute: createRouter(features.flatMap((feature) => feature.routes ?? [])),
    reset,
    runDue() {
      db.transaction(() => {
        for (const feature of features) feature.due?.(db)
      })
    },
  }
}
