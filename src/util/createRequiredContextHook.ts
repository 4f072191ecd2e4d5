/*
 * Makes a hook that reads a context and throws if it finds no value, so its callers need no check
 * of their own.
 */
import { type Context, useContext } from 'react'

export function createRequiredContextHook<T>(context: Context<T>, name: string) {
  return function useRequiredContext(): NonNullable<T> {
    const value = useContext(context)
    if (value === undefined || value === null) throw new Error(`This must be nested under ${name}.Provider`)
    return value
  }
}
