import { api, type Fields } from '../../src/schema/api.ts'

export type ErrorCode = keyof typeof api.Error.Code

/** Thrown by a route, it undoes the route's writes; returned, it keeps them (a counted try, a sent code). */
export class Refusal extends Error {
  readonly status: number
  readonly body: api.Error

  constructor(status: number, code: ErrorCode, message: string, fields?: Fields<api.Error>) {
    super(message)
    this.status = status
    this.body = new api.Error({ ...fields, code: api.Error.Code[code], message })
  }
}

export const badInput = (message: string, fields?: Fields<api.Error>) =>
  new Refusal(400, 'INVALID_PARAMETER', message, fields)
export const notSignedIn = () => new Refusal(401, 'UNKNOWN', 'Please sign in first.')
export const notYours = (message: string) =>
  new Refusal(403, 'UNKNOWN', message, { exception: 'UnrelatedUserException' })
export const notFound = (message: string) => new Refusal(404, 'NOT_FOUND', message)
export const changedMeanwhile = (message: string) => new Refusal(409, 'ITEM_STATE_CHANGED', message)
