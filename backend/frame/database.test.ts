import { expect, test } from 'vitest'
import { Database, type Reading } from './database.ts'
import { letTimePass } from './time.ts'

const TABLES = 'CREATE TABLE notes (id INTEGER PRIMARY KEY, created TIME); CREATE TABLE others (id INTEGER);'
const TIMES: Reading<number[]> = { tables: ['notes'], read: (db) => db.column('SELECT created FROM notes') }

function withOneNote() {
  const db = new Database(':memory:')
  db.define(TABLES)
  db.insert('notes', { created: 10 })
  return db
}

test.each<[string, (db: Database) => unknown, number[]]>([
  ['an insert', (db) => db.insert('notes', { created: 20 }), [10, 20]],
  ['an update', (db) => db.update('notes', 1, { created: 30 }), [30]],
  ['a deletion', (db) => db.run('DELETE FROM notes'), []],
  ['passing time', (db) => letTimePass(db, 3), [7]],
  ['new tables', (db) => db.define(`DROP TABLE notes; DROP TABLE others; ${TABLES}`), []],
])('a kept reading follows %s', (_, change, times) => {
  const db = withOneNote()
  db.kept(TIMES)
  change(db)
  expect(db.kept(TIMES)).toEqual(times)
})

test('a kept reading forgets a write that was undone', () => {
  const db = withOneNote()
  const refused = () => {
    db.insert('notes', { created: 20 })
    db.kept(TIMES)
    throw new Error('Refused')
  }
  expect(() => db.transaction(refused)).toThrow('Refused')
  expect(db.kept(TIMES)).toEqual([10])
})

test('a kept reading outlasts writes to other tables', () => {
  const db = withOneNote()
  const times = db.kept(TIMES)
  db.insert('others', { id: 1 })
  expect(db.kept(TIMES)).toBe(times)
})
