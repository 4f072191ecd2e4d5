import { once } from 'node:events'
import { request } from 'node:http'
import { describe, expect, test } from 'vitest'
import { api, type Message } from '../../src/schema/api.ts'
import { HOUR } from '../frame/time.ts'
import { withBackend } from '../testing.ts'
import { SAMPLE_PASSWORD } from '../users/sampleUsers.ts'

const backend = withBackend()
const NEW_PASSWORD = 'plum-Tree-42!'
const ACCOUNT = { holdersName: 'Somebody', routingNumber: '123456780', accountNumber: '000123456789' }

const tokenOf = async (email: string) => (await backend.control.signIn(email)).token
const lastSentTo = async (recipient: string) => (await backend.control.outbox(recipient)).at(-1)
const refusal = (signature: string, body: Message, token?: api.Token) => backend.refusal(signature, { token, body })
const login = (email: string, fields: object = {}) =>
  new api.LoginRequest({ email, password: SAMPLE_PASSWORD, ...fields })

async function choosePassword(token?: string) {
  const body = new api.PasswordResetUpdateRequest({ token, password: NEW_PASSWORD, passwordConfirmation: NEW_PASSWORD })
  await backend.call('POST /v1/password/reset/update', api.Empty, { body })
}

const chooseByMail = async (email: string) => choosePassword((await lastSentTo(email))?.link?.split('#')[1])

async function resetPassword(email: string) {
  const body = new api.PasswordResetRequest({ email })
  await backend.call('POST /v1/password/reset', api.PasswordResetResponse, { body })
  await chooseByMail(email)
}

async function saveBankAccount(token: api.Token | null) {
  const body = new api.SaveBankAccountRequest(ACCOUNT)
  await backend.call('POST /v1/bank_account', api.SaveBankAccountResponse, { token, body })
}

const hasBankAccount = async (token: api.Token | null) =>
  (await backend.call('GET /v1/bank_account', api.GetBankAccountResponse, { token })).bankAccount !== null

describe('a stranger’s Facebook', () => {
  const facebookAccessToken = 'sim.facebook.thief@facebook.example'
  const enter = new api.LoginFacebookRequest({ facebookAccessToken })
  const register = (email: string) => ({
    body: new api.RegisterFacebookRequest({ facebookAccessToken, name: 'Somebody', email }),
  })

  test('that vouched for a user opens nothing, and still makes an account of its own', async () => {
    const ana = await tokenOf('ana@example.com')
    const body = new api.FacebookVerificationRequest({ facebookAccessToken })
    await backend.call('POST /v1/facebook/verification', api.Empty, { token: ana, body })
    expect(await refusal('POST /v1/facebook/login', enter)).toMatchObject({ code: 'FACEBOOK_UNREGISTERED' })
    await backend.call('POST /v1/facebook/user', api.RegisterFacebookResponse, register('thief@example.com'))
    await backend.call('POST /v1/facebook/login', api.LoginFacebookResponse, { body: enter })
  })

  test('and bank account are gone once the owner of the address has reset the password', async () => {
    const made = await backend.call('POST /v1/facebook/user', api.RegisterFacebookResponse, register('mia@example.com'))
    await saveBankAccount(made.token)
    await resetPassword('mia@example.com')
    expect(await refusal('POST /v1/facebook/login', enter)).toMatchObject({ code: 'FACEBOOK_UNREGISTERED' })
    const own = login('mia@example.com', { password: NEW_PASSWORD })
    const { token } = await backend.call('POST /v1/login', api.LoginResponse, { body: own })
    expect(await hasBankAccount(token)).toBe(false)
  })
})

test('the open phone of a Google user gives neither her address nor a password; by mail she chooses one', async () => {
  const email = 'gwen@example.com'
  const google = { body: new api.LoginGoogleRequest({ googleIdToken: `sim.google.${email}` }) }
  const enter = async () => (await backend.call('POST /v1/google/sign_in', api.LoginGoogleResponse, google)).token
  const token = await enter()
  for (const wish of [{ email: 'thief@example.com' }, { email, password: NEW_PASSWORD }]) {
    const body = new api.UpdateIdentityRequest(wish)
    expect(await backend.refusal('PUT /v1/users/self/identity', { token, body })).toMatchObject({
      message: `To change this, choose a password first. We’ve sent a link to ${email}.`,
    })
  }
  expect(await backend.control.outbox(email)).toHaveLength(2)

  await saveBankAccount(token)
  await chooseByMail(email)
  expect(await hasBankAccount(await enter())).toBe(false)
  await backend.call('POST /v1/login', api.LoginResponse, { body: login(email, { password: NEW_PASSWORD }) })
})

test.each([
  ['that her settings mailed', false],
  ['of a forgotten password', true],
])('a Google user’s first password by the link %s leaves codes to her lost phone on: %s', async (_, asksForCode) => {
  const [email, phoneNumber] = ['gwen@example.com', '6285550142']
  const google = { body: new api.LoginGoogleRequest({ googleIdToken: `sim.google.${email}` }) }
  const { token } = await backend.call('POST /v1/google/sign_in', api.LoginGoogleResponse, google)
  const base = '/v1/users/self/sms/verification'
  const { smsVerification } = await backend.call(`POST ${base}`, api.SmsVerificationResponse, { token })
  const path = `${base}/${smsVerification?.id}`
  const number = new api.UpdateSmsVerificationRequest({ phoneNumber })
  await backend.call(`PUT ${path}`, api.Empty, { token, body: number })
  await backend.call(`POST ${path}/send`, api.Empty, { token })
  const proof = new api.CreateSmsUserRequest({ captcha: (await lastSentTo(phoneNumber))?.code })
  await backend.call(`POST ${path}/finish`, api.Empty, { token, body: proof })
  const status = new api.OptInStatus({ type: api.MFAType.MFA_TYPE_SMS, status: api.OptInStatus.Status.YES })
  const wish = new api.PostUserMFAOptInStatusRequest({ status, OptInMFADeliveryConsent: true })
  await backend.call('POST /v1/user/mfa/opt_in_status', api.Empty, { token, body: wish })

  if (asksForCode) await resetPassword(email)
  else {
    const body = new api.UpdateIdentityRequest({ email, password: NEW_PASSWORD })
    await backend.refusal('PUT /v1/users/self/identity', { token, body })
    await chooseByMail(email)
  }
  const own = { body: login(email, { password: NEW_PASSWORD }) }
  if (asksForCode) expect(await backend.refusal('POST /v1/login', own)).toMatchObject({ code: 'MFA_REQUIRED' })
  else await backend.call('POST /v1/login', api.LoginResponse, own)
})

test('with codes by email, the sign-in asks for the one in the mail, and a provider is no way around it', async () => {
  const email = 'gwen@example.com'
  const google = { body: new api.LoginGoogleRequest({ googleIdToken: `sim.google.${email}` }) }
  await backend.call('POST /v1/google/sign_in', api.LoginGoogleResponse, google)
  await resetPassword(email)
  const { token } = await backend.call('POST /v1/google/sign_in', api.LoginGoogleResponse, google)

  const status = new api.OptInStatus({ type: api.MFAType.MFA_TYPE_EMAIL, status: api.OptInStatus.Status.YES })
  const body = new api.PostUserMFAOptInStatusRequest({ status })
  await backend.call('POST /v1/user/mfa/opt_in_status', api.Empty, { token, body })
  expect(await backend.refusal('POST /v1/google/sign_in', google)).toMatchObject({ status: 403 })

  const own = { password: NEW_PASSWORD }
  expect(await refusal('POST /v1/login', login(email, own))).toMatchObject({
    code: 'MFA_REQUIRED',
    message: 'g***@example.com',
  })
  const withCode = login(email, { ...own, mfaCode: (await lastSentTo(email))?.code })
  await backend.call('POST /v1/login', api.LoginResponse, { body: withCode })
})

test('a password that was too weak is renewed without the loss of the bank account', async () => {
  const email = 'weak@example.com'
  await saveBankAccount(await tokenOf(email))
  const weak = api.Error.fromObject(await refusal('POST /v1/login', login(email)))
  const token = weak.loginFailure?.passwordResetToken
  const tiny = new api.PasswordResetUpdateRequest({ token, password: 'tiny', passwordConfirmation: 'tiny' })
  const { message } = api.Error.fromObject(await refusal('POST /v1/password/reset/update', tiny))
  expect(message).toContain('at least 8 characters')
  await choosePassword(token)
  expect(await hasBankAccount(await tokenOf(email))).toBe(true)
})

test('an address gets ten links of each kind in an hour', async () => {
  const email = 'noor@example.org'
  const token = await tokenOf('new@example.com')
  const identity = new api.UpdateIdentityRequest({ email, currentPassword: SAMPLE_PASSWORD })
  await backend.call('PUT /v1/users/self/identity', api.UpdateIdentityResponse, { token, body: identity })
  const confirm = () => backend.call('PUT /v1/email_confirmation', api.Empty, { token })
  const reset = () =>
    backend.call('POST /v1/password/reset', api.PasswordResetResponse, {
      body: new api.PasswordResetRequest({ email }),
    })

  for (const _ of '123456789') await confirm()
  expect(await backend.refusal('PUT /v1/email_confirmation', { token })).toMatchObject({
    message: expect.stringMatching(/ten links.* 60 min/),
  })
  const answers = await Promise.all(Array.from({ length: 11 }, reset))
  expect(answers[10]).toEqual(answers[0])
  expect(await backend.control.outbox(email)).toHaveLength(20)
  await backend.control.passTime(HOUR)
  await Promise.all([confirm(), reset()])
  expect(await backend.control.outbox(email)).toHaveLength(22)
})

test('a phone that a new password has signed out gets no more pushes', async () => {
  const lost = await tokenOf('ana@example.com')
  const body = new api.PushTokenRequest({ pushToken: 'lost-phone' })
  await backend.call('POST /v1/push/token', api.PushTokenResponse, { token: lost, body })
  const write = () =>
    backend.control.writeMessages({ from: 'ben@example.com', to: 'ana@example.com', texts: ['My address is …'] })
  const pushes = () => backend.control.outbox('1001')
  await write()
  expect(await pushes()).toHaveLength(1)
  await resetPassword('ana@example.com')
  await write()
  expect(await pushes()).toHaveLength(1)
})

test('twenty wrong codes in an hour are all, whatever the code and the session; and ten texts', async () => {
  const CODE_USER = 'code@example.com'
  const tryCode = (mfaCode: string) => refusal('POST /v1/login', login(CODE_USER, { mfaCode }))
  const sendCode = () => refusal('POST /v1/login', login(CODE_USER, { mfaSMSConsent: true }))
  const lastCode = async () => (await lastSentTo('4155550104'))?.code ?? ''
  for (const _ of 'ab') {
    await sendCode()
    for (const _ of '1234567890') await tryCode('wrong')
  }
  await sendCode()
  expect(await tryCode(await lastCode())).toMatchObject({ message: expect.stringMatching(/many wrong codes.* 60 min/) })
  const token = await tokenOf(CODE_USER)
  await backend.call('POST /v1/mfa/send', api.MFASendResponse, { token, body: new api.MFASendRequest() })
  const proof = new api.MFAVerifyRequest({ mfaCode: await lastCode() })
  expect(await refusal('POST /v1/mfa/verify', proof, token)).toMatchObject({ status: 400 })

  for (const _ of '567890') expect(await sendCode()).toMatchObject({ code: 'MFA_REQUIRED' })
  expect(await sendCode()).toMatchObject({ message: expect.stringMatching(/ten codes/) })
  await backend.control.passTime(HOUR)
  await sendCode()
  await backend.call('POST /v1/login', api.LoginResponse, { body: login(CODE_USER, { mfaCode: await lastCode() }) })
})

test('twenty wrong passwords lock an address, known or not, until its password is reset', async () => {
  for (const email of ['ana@example.com', 'nobody@example.com']) {
    const tries = Array.from({ length: 20 }, () => refusal('POST /v1/login', login(email, { password: 'guess' })))
    await Promise.all(tries)
    expect(await refusal('POST /v1/login', login(email))).toMatchObject({ message: expect.stringMatching(/too many/) })
  }
  const change = new api.UpdateIdentityRequest({ currentPassword: SAMPLE_PASSWORD, password: 'mine-now-1' })
  const token = await tokenOf('ana@example.com')
  expect(await refusal('PUT /v1/users/self/identity', change, token)).toMatchObject({ status: 400 })

  await resetPassword('ana@example.com')
  const body = login('ana@example.com', { password: NEW_PASSWORD })
  await backend.call('POST /v1/login', api.LoginResponse, { body })
})

test('the host that a stranger names is not where a mail leads', async () => {
  const headers = { 'Content-Type': 'application/json', Host: 'foreign.example' }
  const asking = request(`${backend.origin}/v1/password/reset`, { method: 'POST', headers })
  await once(asking.end(JSON.stringify({ email: 'ana@example.com' })), 'response')
  expect((await lastSentTo('ana@example.com'))?.link).toContain(backend.origin)
})
