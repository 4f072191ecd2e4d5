import { TimeoutError } from './errors'

/** Only the waiting ends: the work itself goes on. */
export function withTimeout<T>(work: T | PromiseLike<T>, milliseconds: number, error?: Error): Promise<T> {
  let timer: ReturnType<typeof setTimeout>
  const deadline = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(error ?? new TimeoutError('Timeout')), milliseconds)
  })
  return Promise.race([work, deadline]).finally(() => clearTimeout(timer))
}
