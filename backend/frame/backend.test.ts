import { mkdtempSync, readdirSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test, vi } from 'vitest'
import { createBackend } from './backend.ts'
import { Database } from './database.ts'

const TABLES = 'CREATE TABLE IF NOT EXISTS sessions (userId INTEGER); CREATE TABLE notes (text TEXT);'

test('a database with other tables begins again without sessions, and its data is kept where the console says', () => {
  const folder = mkdtempSync(join(tmpdir(), 'backend-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  const log = vi.spyOn(console, 'log').mockReturnValue()
  onTestFinished(() => log.mockRestore())

  function start(tables: string, work: (db: Database) => void) {
    const { db } = createBackend([{ tables }], join(folder, 'data.sqlite'))
    work(db)
    db.close()
  }
  start(TABLES, (db) => {
    db.insert('sessions', { userId: 1 })
    db.insert('notes', { text: 'Mine' })
  })
  start(TABLES, (db) => expect(db.column('SELECT text FROM notes')).toEqual(['Mine']))
  expect(log).not.toHaveBeenCalled()

  start(`${TABLES} CREATE TABLE tags (name TEXT);`, (db) => {
    expect(db.column('SELECT text FROM notes')).toEqual([])
    expect(db.column('SELECT userId FROM sessions')).toEqual([])
  })
  const copies = readdirSync(folder).filter((name) => name !== 'data.sqlite')
  expect(copies).toHaveLength(1)
  const path = join(folder, copies[0] ?? '')
  expect(log.mock.calls.join()).toContain(path)
  const former = new Database(path)
  expect(former.column('SELECT text FROM notes')).toEqual(['Mine'])
  former.close()
})
