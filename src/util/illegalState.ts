export const illegalState = (source: string, line = 0, column = 0) =>
  new Error(`Illegal state at ${source}:${line}:${column}`)

/** A throw that can stand in an expression: `value ?? throwError(…)`. */
export function throwError(error: string | Error): never {
  throw typeof error === 'string' ? new Error(error) : error
}
