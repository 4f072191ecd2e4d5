/** Names the file that found it. The line is in the error's stack. */
export const illegalState = (file: string) => new Error(`Illegal state at ${file}`)

/** A throw that can stand in an expression: `value ?? throwError(…)`. */
export function throwError(error: string | Error): never {
  throw typeof error === 'string' ? new Error(error) : error
}
