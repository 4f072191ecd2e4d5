import type { Database } from './database.ts'

export const MINUTE = 60
export const HOUR = 60 * MINUTE
export const DAY = 24 * HOUR

let pastMoment: number | undefined

/** Seconds since the epoch. */
export const now = () => pastMoment ?? Math.floor(Date.now() / 1000)

/** Does synchronous work as of an earlier time: for sample data, and for what fell due while nobody asked. */
export function backdated<Result>(time: number, work: () => Result) {
  const outer = pastMoment
  pastMoment = time
  try {
    return work()
  } finally {
    pastMoment = outer
  }
}

/** Moves every stored time back instead of the clock forward, so that phone and backend keep one clock. */
export function letTimePass(db: Database, seconds: number) {
  for (const table of db.tableNames()) {
    for (const column of db.column<string>("SELECT name FROM pragma_table_info(?) WHERE type = 'TIME'", table)) {
      db.run(`UPDATE ${table} SET ${column} = ${column} - ? WHERE ${column} > 0`, seconds)
    }
  }
}
