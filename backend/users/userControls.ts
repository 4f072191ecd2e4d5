/*
 * Offers a tester routes to list users, sign in as a sample user, end sessions, and open or lift
 * demands. Apart from the list, they find the user by email and are refused when nobody has it.
 * The demand routes touch both the user's row and the armed faults, which have to stay in step.
 */
import { api } from '../../src/schema/api.ts'
import { badInput } from '../frame/refusal.ts'
import { control } from '../frame/routing.ts'
import { endSessions, startSession } from '../session/sessions.ts'
import { SAMPLE_PASSWORD, SAMPLE_USERS } from './sampleUsers.ts'
import { BARRED_ACTIVITIES, setDemand } from './standing.ts'
import { toUser } from './userMessages.ts'
import { changeUser, type Demand, getUserByEmail, type UserRow } from './users.ts'

type Named = { email: string }

const sampleOf = (userId: number) => SAMPLE_USERS.find(({ id }) => id === userId)

export const userControls = [
  control('POST /dev/users', ({ db }) => ({
    samplePassword: SAMPLE_PASSWORD,
    users: db.all<UserRow>('SELECT * FROM users').map(({ id, name, email, photo, demands }) => ({
      id,
      name,
      email,
      photo,
      demands,
      purpose: sampleOf(id)?.purpose,
    })),
  })),

  control('POST /dev/users/sign-in', (context, { email }: Named) => {
    const user = getUserByEmail(context.db, email)
    if (!sampleOf(user.id)) throw badInput('Only sample users can be signed in without their password.')
    return new api.LoginResponse({ token: startSession(context.db, user.id), user: toUser(context, user) })
  }),

  control('POST /dev/users/end-sessions', ({ db }, { email }: Named) => endSessions(db, getUserByEmail(db, email).id)),

  control('POST /dev/users/demand', ({ db, faults }, { email, demand }: Named & { demand: Demand }) => {
    // The body's type isn't enforced at run time, so the value is checked against the table's own
    // keys. An inherited name such as `toString` doesn't pass either.
    if (!Object.hasOwn(BARRED_ACTIVITIES, demand)) throw badInput(`There is no demand "${demand}".`)
    const { id } = getUserByEmail(db, email)
    setDemand(db, id, demand, true)
    // So that the tester sees the notice at once, not only at the next purchase.
    faults.armed.push({ kind: 'refuse', code: demand, userId: String(id), times: 1 })
  }),

  control('POST /dev/users/lift-demands', ({ db, faults }, { email }: Named) => {
    // `demands` has to be read before the row is emptied, because the filter below needs it to
    // tell which refusals belong to the lifted demands.
    const { id, demands } = getUserByEmail(db, email)
    changeUser(db, id, { demands: [] })
    // Faults for other users stay, and so do this user's faults with another code. Faults hold the
    // id as text, hence `String(id)`.
    faults.armed = faults.armed.filter(
      ({ userId, code }) => userId !== String(id) || !demands.some((demand) => demand === code),
    )
  }),
]
