import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { DAY } from '../frame/time.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()

test('an ID review takes new photos after a week without a decision, and strangers learn of no failure', async () => {
  const { token, user } = await backend.control.signIn('new@example.com')
  const start = () => backend.call('POST /v1/kyc/govtid/jumio_start', api.PostKycGovtIdJumioStartResponse, { token })
  const body = new api.PostKycGovtIdJumioSubmitRequest({ status: api.PostKycGovtIdJumioSubmitRequest.Status.SUCCESS })
  await start()
  await backend.call('POST /v1/kyc/govtid/jumio_submit', api.Empty, { token, body })
  await backend.control.passTime(6 * DAY)
  await backend.refusal('POST /v1/kyc/govtid/jumio_start', { token })
  await backend.control.passTime(DAY)
  await start()

  await backend.control.decideOnId('new@example.com', 'unreadable')
  const statusFor = async (viewer?: api.Token) =>
    (await backend.call(`GET /v1/users/${user.id}`, api.UserProfileResponse, { token: viewer })).profile
      ?.kycVerificationStatus
  expect([await statusFor(token), await statusFor()]).toEqual([
    api.KycVerificationStatus.FAILED,
    api.KycVerificationStatus.UNSPECIFIED,
  ])
})
