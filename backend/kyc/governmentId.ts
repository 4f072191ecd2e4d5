import { randomUUID } from 'node:crypto'
import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput } from '../frame/refusal.ts'
import { control, route, routeWithBody } from '../frame/routing.ts'
import { DAY, now } from '../frame/time.ts'
import { setDemand } from '../users/standing.ts'
import { changeUser, getUser, getUserByEmail } from '../users/users.ts'

const {
  KYC_REQUEST_VERIFICATION_STATUS_UNSPECIFIED: UNSPECIFIED,
  KYC_REQUEST_VERIFICATION_STATUS_ID_VERIFICATION_REQUIRED: REQUIRED,
  KYC_REQUEST_VERIFICATION_STATUS_ID_VERIFICATION_IN_PROGRESS: IN_REVIEW,
  KYC_REQUEST_VERIFICATION_STATUS_ID_VERIFICATION_SUCCESS: passed,
  KYC_REQUEST_VERIFICATION_STATUS_ID_VERIFICATION_FAILED: failed,
  KYC_REQUEST_VERIFICATION_STATUS_DOC_VALIDATION_FAILED: unreadable,
  KYC_REQUEST_VERIFICATION_STATUS_DOC_VALIDATION_SUSPENDED: doubtful,
} = api.KycRequestVerificationStatus

const VERDICTS = { passed, unreadable, doubtful, failed }
export type IdVerdict = keyof typeof VERDICTS

const REVIEW_PERIOD = 7 * DAY

/** Each user's latest capture; `reported` is 0 until it has ended. */
export const ID_CAPTURE_TABLE = `
  CREATE TABLE id_captures (userId INTEGER PRIMARY KEY, reported TIME NOT NULL DEFAULT 0);`

/** A review that nobody decides on takes new photos after a week. It never passes by itself. */
export function reopenLongReviews(db: Database) {
  const sql = `UPDATE users SET identityStatus = ? WHERE identityStatus = ?
    AND id IN (SELECT userId FROM id_captures WHERE reported <= ?)`
  db.run(sql, REQUIRED, IN_REVIEW, now() - REVIEW_PERIOD)
}

export const governmentIdRoutes = [
  route('GET /v1/kyc/getVerificationStatus', api.GetVerificationStatusResponse, ({ db, requireUser }) => ({
    kycRequestVerificationStatus: getUser(db, requireUser()).identityStatus,
  })),

  route('POST /v1/kyc/start', api.Empty, ({ db, requireUser }) => {
    const { id, identityStatus } = getUser(db, requireUser())
    if (identityStatus === UNSPECIFIED) changeUser(db, id, { identityStatus: REQUIRED })
    return {}
  }),

  route('POST /v1/kyc/govtid/jumio_start', api.PostKycGovtIdJumioStartResponse, ({ db, requireUser }) => {
    const { id, identityStatus } = getUser(db, requireUser())
    if ([IN_REVIEW, passed, failed, doubtful].some((status) => status === identityStatus)) {
      throw badInput('You have already sent in your ID.')
    }
    db.run('INSERT OR REPLACE INTO id_captures (userId) VALUES (?)', id)
    return { token: `sim.jumio.${randomUUID()}`, dataCenter: 'US', workFlowExecutionId: randomUUID() }
  }),

  routeWithBody('POST /v1/kyc/govtid/jumio_submit', api.PostKycGovtIdJumioSubmitRequest, api.Empty, (call, request) => {
    const { db } = call
    const { id, identityStatus } = getUser(db, call.requireUser())
    const wasStarted = db.run('UPDATE id_captures SET reported = ? WHERE userId = ? AND reported = 0', now(), id) > 0
    if (request.status !== api.PostKycGovtIdJumioSubmitRequest.Status.SUCCESS) return {}
    if (wasStarted) changeUser(db, id, { identityStatus: IN_REVIEW })
    // A report that is repeated after its answer got lost changes nothing.
    else if (identityStatus === UNSPECIFIED || identityStatus === REQUIRED)
      throw badInput('Take a photo of your ID first.')
    return {}
  }),
]

export const idVerdictControl = control(
  'POST /dev/users/id-verdict',
  ({ db }, { email, verdict }: { email: string; verdict: IdVerdict }) => {
    if (!Object.hasOwn(VERDICTS, verdict)) throw badInput(`There is no verdict "${verdict}".`)
    const { id } = getUserByEmail(db, email)
    changeUser(db, id, { identityStatus: VERDICTS[verdict] })
    if (verdict === 'passed') setDemand(db, id, 'CIP_REQUIRED', false)
    if (verdict === 'failed') setDemand(db, id, 'USER_SUSPENDED', true)
  },
)
