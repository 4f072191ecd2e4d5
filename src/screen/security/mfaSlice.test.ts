import { expect, test } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { api } from '@/schema/api'
import { getMfaOptInStatus, toggleMfaOptInStatus } from './mfaOperations'
import { selectIsSmsMfaOn } from './mfaSlice'

test('codes by text message show as off at once, and as on again when the backend refuses', async () => {
  const app = await startTestApp({ signedInAs: 'code@example.com' })
  const isOn = () => selectIsSmsMfaOn(app.getState())
  const toggle = () => app.dispatch(toggleMfaOptInStatus({ type: api.MFAType.MFA_TYPE_SMS, consentPromptShown: false }))
  await app.dispatch(getMfaOptInStatus())

  await app.control.addFault({ kind: 'refuse', method: 'POST', path: '/v1/user/mfa/*', times: 1 })
  await toggle()
  expect(isOn()).toBe(true)

  await app.control.addFault({ kind: 'hold', method: 'POST', path: '/v1/user/mfa/*' })
  const change = toggle()
  await expect.poll(isOn).toBe(false)
  await app.control.clearFaults()
  await change
  await app.dispatch(getMfaOptInStatus())
  expect(isOn()).toBe(false)
})
