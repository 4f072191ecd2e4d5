import { randomUUID } from 'node:crypto'
import { api } from '../../src/schema/api.ts'
import { badInput } from '../frame/refusal.ts'
import { control, route, routeWithBody } from '../frame/routing.ts'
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

/** The captures that have been started and not yet reported. */
export const ID_CAPTURE_TABLE = 'CREATE TABLE id_captures (userId INTEGER PRIMARY KEY);'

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
    db.run('INSERT OR IGNORE INTO id_captures VALUES (?)', id)
    return { token: `sim.jumio.${randomUUID()}`, dataCenter: 'US', workFlowExecutionId: randomUUID() }
  }),

  routeWithBody('POST /v1/kyc/govtid/jumio_submit', api.PostKycGovtIdJumioSubmitRequest, api.Empty, (call, request) => {
    const { db } = call
    const { id, identityStatus } = getUser(db, call.requireUser())
    const wasStarted = db.run('DELETE FROM id_captures WHERE userId = ?', id) > 0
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
