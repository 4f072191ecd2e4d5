import { expect, onTestFinished, test, vi } from 'vitest'
import { startTestApp, type TestApp } from '@/app/testApp'
import { redeemInvitationCode, verifyInvitationCode } from '@/core/account/invitationOperations'
import { selectInvitationCodeInEffect } from '@/core/account/invitationSlice'
import { refusalOf } from '@/core/api/apiError'
import { getUserSelf } from '@/core/api/endpoints/user'
import { updateInvitationCode } from '@/core/preferences/invitationPreferences'
import { logout } from '@/core/store/authOperations'
import { standInControl } from '@/platform/stand-in/control'
import { getRecaptcha } from './getRecaptcha'
import { loginWithEmail } from './loginOperations'
import { registerPhoneNumber, startVerification, verifyCode } from './signUpOperations'

const ANA = { email: 'ana@example.com', password: 'sample-pass' }

const eventsOf = async ({ control }: TestApp, eventId: string) =>
  (await control.events()).filter((event) => event.eventId === eventId)

test('a login signs in before it ends, sends no second factor and drops the invitation code', async () => {
  const app = await startTestApp()
  await app.dispatch(updateInvitationCode('FRIEND1002'))
  await app.dispatch(loginWithEmail(ANA))

  const { auth, entity, invitation } = app.getState()
  expect(entity.userProfiles[auth.currentUserID ?? '']).toBeDefined()
  expect(invitation.invitationCode).toBeUndefined()
  const [sent] = await app.control.requests({ path: '/v1/login' })
  expect(Object.keys(sent?.body ?? {})).toEqual(['email', 'password', 'recaptchaToken', 'ivCert'])
})

test('a login that was left signs nobody in, however late its answer', async () => {
  const app = await startTestApp()
  await app.control.addFault({ kind: 'hold', path: '/v1/login', times: 1 })
  const left = app.dispatch(loginWithEmail(ANA))
  await expect.poll(() => app.control.requests({ path: '/v1/login' })).toHaveLength(1)
  left.abort()
  await app.dispatch(loginWithEmail({ ...ANA, email: 'ben@example.com' }))
  await app.control.releaseAnswers()

  await expect.poll(() => eventsOf(app, 'reg_login_start')).toHaveLength(2)
  expect((await app.dispatch(getUserSelf()).unwrap()).self?.email).toBe('ben@example.com')
})

test('a login is tracked as failed when the backend refuses it, also app-wide, but not when nobody answers', async () => {
  const app = await startTestApp()
  await app.control.addFault({ kind: 'drop', path: '/v1/login', times: 1 })
  await app.dispatch(loginWithEmail(ANA))
  await app.control.addFault({ kind: 'refuse', code: 'DOWN_FOR_MAINTENANCE', path: '/v1/login', times: 1 })
  await app.dispatch(loginWithEmail(ANA))

  await expect.poll(() => eventsOf(app, 'reg_login_err')).toHaveLength(1)
  expect(JSON.stringify(await eventsOf(app, 'reg_login_err'))).toContain('DOWN_FOR_MAINTENANCE')
})

test('a robot check that never answers gives nothing after ten seconds', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  standInControl.set('recaptcha.execute', 'hang')
  const token = getRecaptcha('login')
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await token).toBeUndefined()
})

test('a refused phone number is tracked, and no text message is asked for', async () => {
  const app = await startTestApp()
  const applicant = { name: 'Mia', emailAddress: 'mia@example.com', password: 'plum-tree' }
  const { smsVerification } = await app.dispatch(startVerification(applicant)).unwrap()
  const result = await app.dispatch(
    registerPhoneNumber({ id: smsVerification?.id ?? 0, phoneNumber: '(415) 555-0100' }),
  )

  expect(refusalOf(result)?.message).toContain('another account')
  expect(await app.control.requests({ path: '*/send' })).toEqual([])
  await expect.poll(() => eventsOf(app, 'reg_signup_err')).toHaveLength(1)
})

test('a sign-up that ends late does not replace whoever has signed in meanwhile', async () => {
  const app = await startTestApp()
  const applicant = { name: 'Mia', emailAddress: 'mia@example.com', password: 'plum-tree' }
  const id = (await app.dispatch(startVerification(applicant)).unwrap()).smsVerification?.id ?? 0
  await app.dispatch(registerPhoneNumber({ id, phoneNumber: '(415) 555-0199' })).unwrap()
  const code = (await app.control.outbox('4155550199'))[0]?.code ?? ''
  await app.control.addFault({ kind: 'hold', path: '*/finish' })
  const late = app.dispatch(verifyCode({ id, code }))
  await expect.poll(() => app.control.requests({ path: '*/finish' })).toHaveLength(1)
  const { user } = await app.signIn('ben@example.com')
  await app.control.releaseAnswers()
  await late

  expect(await app.control.requests({ path: '*/finish' })).toMatchObject([{ status: 200 }])
  expect(app.getState().auth.currentUserID).toBe(user.id)
})

test('a typed invitation code goes before a link’s, and serves no later account', async () => {
  const app = await startTestApp()
  await app.dispatch(updateInvitationCode('FRIEND1001'))
  await app.dispatch(verifyInvitationCode('NOBODY'))
  await app.dispatch(redeemInvitationCode(undefined))
  await app.dispatch(verifyInvitationCode('FRIEND1002'))
  expect(selectInvitationCodeInEffect(app.getState())).toBe('FRIEND1002')
  await app.signIn('new@example.com')
  await app.dispatch(redeemInvitationCode(undefined))
  await app.dispatch(logout())
  await app.dispatch(redeemInvitationCode(undefined))

  expect(await app.control.requests({ path: '/v1/invitation' })).toMatchObject([
    { body: { entryType: 'DYNAMIC_LINK' } },
    { body: { entryType: 'MANUAL' }, status: 200 },
  ])
})
