import { mkdirSync } from 'node:fs'
import { dirname } from 'node:path'
import { DatabaseSync, type SQLInputValue, type StatementSync } from 'node:sqlite'

type Value = string | number | boolean | object | null | undefined
type Columns = Record<string, Value>
type Prepared = { statement: StatementSync; converted: [column: string, read: (stored: unknown) => unknown][] }

/** What is made from the rows of `tables` alone: not from the time, nor for one viewer. */
export type Reading<Result> = { tables: string[]; read(db: Database): Result }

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
  readonly #statements = new Map<string, Prepared>()
  readonly #kept = new Map<Reading<unknown>, unknown>()

  constructor(path: string) {
    if (path !== ':memory:') mkdirSync(dirname(path), { recursive: true })
    this.#sqlite = new DatabaseSync(path, { enableForeignKeyConstraints: false })
    this.#sqlite.exec('PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL')
  }

  all<Row>(sql: string, ...values: Value[]): Row[] {
    const { statement, converted } = this.#prepare(sql)
    const rows: Record<string, unknown>[] = statement.all(...values.map(toStored)).map((row) => ({ ...row }))
    for (const [name, read] of converted) {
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

  /** The reading's result, made anew only after a write to one of its tables. Callers share it and change nothing. */
  kept<Result>(reading: Reading<Result>): Result {
    if (!this.#kept.has(reading)) this.#kept.set(reading, reading.read(this))
    return this.#kept.get(reading) as Result
  }

  /** Answers how many rows were changed. */
  run(sql: string, ...values: Value[]): number {
    return Number(this.#write(sql, values).changes)
  }

  /** Answers the new row's id. Undefined columns take their defaults. */
  insert(table: string, row: Columns): number {
    const names = definedNames(row)
    const values = names.map((name) => row[name])
    return Number(
      this.#write(`INSERT INTO ${table} (${names}) VALUES (${names.map(() => '?')})`, values).lastInsertRowid,
    )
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
      this.#kept.clear()
      throw error
    } finally {
      this.#sqlite.exec('RELEASE work')
    }
  }

  /** Runs statements that change the tables. */
  define(sql: string) {
    this.#statements.clear()
    this.#kept.clear()
    this.#sqlite.exec(sql)
  }

  tableNames() {
    return this.column<string>("SELECT name FROM sqlite_schema WHERE type = 'table' AND name NOT LIKE 'sqlite_%'")
  }

  close() {
    this.#sqlite.close()
  }

  #write(sql: string, values: Value[]) {
    for (const reading of this.#kept.keys()) {
      if (reading.tables.some((table) => sql.includes(table))) this.#kept.delete(reading)
    }
    return this.#prepare(sql).statement.run(...values.map(toStored))
  }

  #prepare(sql: string) {
    const known = this.#statements.get(sql)
    if (known) return known
    const statement = this.#sqlite.prepare(sql)
    const prepared: Prepared = { statement, converted: [] }
    for (const { name, type } of statement.columns()) {
      const read = READERS[type ?? '']
      if (read) prepared.converted.push([name, read])
    }
    this.#statements.set(sql, prepared)
    return prepared
  }
}

const definedNames = (row: Columns) => Object.keys(row).filter((name) => row[name] !== undefined)
