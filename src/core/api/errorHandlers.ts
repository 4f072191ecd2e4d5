/*
 * Offers an error handler that ignores failures, both directly and through a factory.
 */
import { noop } from '@/util/values'
import type { ErrorHandler } from './errorResult'

export const doNothing = noop
/**
 * Returns the same function on each call, so its identity is stable across renders.
 */
export const doNothingOnError = (): ErrorHandler => doNothing
