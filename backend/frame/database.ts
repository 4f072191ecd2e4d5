import { mkdirSync } from 'node:fs'
import { dirname } from 'node:path'
import { DatabaseSync, type SQLInputValue, type StatementSync } from 'node:sqlite'

type Value = string | number | boolean | object | null | undefined
type Columns = Record<string, Value>

function toStored(value: Value): SQLInputValue {
  if (value === undefined || value === null) return null
  if (typeof value === 'boolean') return Number(value)
  return typeof value === 'object' && !(value instanceof Uint8Array) ? JSON.stringify(value) : value
}

const READERS: Record<string, (stored: unknown) => unknown> = {
  BOOLEAN: Boolean,
  JSON: (stored) => JSON.parse(String(stored)),
}

/**
 * SQLite with three column types of our own: BOOLEAN and JSON are converted both ways, and TIME (seconds)
 * moves when the tester lets time pass. Names of tables and columns never come from a request.
 */
export class Database {
  readonly #sqlite: DatabaseSync
  readonly #statements = new Map<string, StatementSync>()

  constructor(path: string) {
    if (path !== ':memory:') mkdirSync(dirname(path), { recursive: true })
    this.#sqlite = new DatabaseSync(path, { enableForeignKeyConstraints: false })
    this.#sqlite.exec('PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL')
  }

  all<Row>(sql: string, ...values: Value[]): Row[] {
    const statement = this.#prepare(sql)
    const rows: Record<string, unknown>[] = statement.all(...values.map(toStored)).map((row) => ({ ...row }))
    for (const { name, type } of statement.columns()) {
      const read = READERS[type ?? '']
      if (!read) continue
      for (const row of rows) if (row[name] !== null) row[name] = read(row[name])
    }
    return rows as Row[]
  }

  get<Row>(sql: string, ...values: Value[]): Row | undefined {
    return this.all<Row>(sql, ...values)[0]
  }

  /** The first column of every row. */
  column<Cell>(sql: string, ...values: Value[]): Cell[] {
    return this.all<Record<string, Cell>>(sql, ...values).flatMap((row) => Object.values(row).slice(0, 1))
  }

  /** A count or a sum; 0 where there is nothing. */
  number(sql: string, ...values: Value[]): number {
    return this.column<number | null>(sql, ...values)[0] ?? 0
  }

  /** Answers how many rows were changed. */
  run(sql: string, ...values: Value[]): number {
    return Number(this.#prepare(sql).run(...values.map(toStored)).changes)
  }

  /** Answers the new row's id. Undefined columns take their defaults. */
  insert(table: string, row: Columns): number {
    const names = definedNames(row)
    const statement = this.#prepare(`INSERT INTO ${table} (${names}) VALUES (${names.map(() => '?')})`)
    return Number(statement.run(...names.map((name) => toStored(row[name]))).lastInsertRowid)
  }

  /** Undefined columns stay as they are. */
  update(table: string, id: string | number, changes: Columns) {
    const names = definedNames(changes)
    if (names.length === 0) return
    const values = names.map((name) => changes[name])
    this.run(`UPDATE ${table} SET ${names.map((name) => `${name} = ?`)} WHERE id = ?`, ...values, id)
  }

  transaction<Result>(work: () => Result): Result {
    this.#sqlite.exec('SAVEPOINT work')
    try {
      return work()
    } catch (error) {
      this.#sqlite.exec('ROLLBACK TO work')
      throw error
    } finally {
      this.#sqlite.exec('RELEASE work')
    }
  }

  /** Runs statements that change the tables. */
  define(sql: string) {
    this.#statements.clear()
    this.#sqlite.exec(sql)
  }

  tableNames() {
    return this.column<string>("SELECT name FROM sqlite_schema WHERE type = 'table' AND name NOT LIKE 'sqlite_%'")
  }

  close() {
    this.#sqlite.close()
  }

  #prepare(sql: string) {
    const statement = this.#statements.get(sql) ?? this.#sqlite.prepare(sql)
    this.#statements.set(sql, statement)
    return statement
  }
}

const definedNames = (row: Columns) => Object.keys(row).filter((name) => row[name] !== undefined)
