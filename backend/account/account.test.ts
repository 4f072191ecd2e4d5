/*
 * Runs sign-up, login, password reset and invitations as requests against the backend that
 * `withBackend` provides. A test acts through `backend.call`, or through `backend.refusal` where
 * it expects a refusal. Codes and links aren't in the answers: the tests read them from the outbox
 * through `backend.control`, which also moves the clock and ends sessions. The sign-up tests share
 * `signUp`, which is begun anew before each of them and left one step short of its end.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { HOUR, MINUTE } from '../frame/time.ts'
import { withBackend } from '../testing.ts'
import { SAMPLE_PASSWORD } from '../users/sampleUsers.ts'

const backend = withBackend()

const PASSWORD = 'plum-Tree-42!'
const PHONE = '6285550142'

/**
 * Each call fetches another token, so one test can act as two phones.
 */
const newPhone = async () => (await backend.call('GET /v1/token', api.CreateTokenResponse)).token
/**
 * The newest message is the last one in the outbox, so read it before anything else is sent.
 */
const lastSent = async () => (await backend.control.outbox()).at(-1)
const lastCode = async () => (await lastSent())?.code ?? ''
const login = (email: string, fields: object = {}) => ({
  body: new api.LoginRequest({ email, password: SAMPLE_PASSWORD, ...fields }),
})

describe('a sign-up', () => {
  // Goes through a sign-up as far as the sent code: token, details, number, sending. The blank
  // before the name is there to be trimmed, as the first test expects "Mia".
  async function begin(email = 'mia@example.com') {
    const token = await newPhone()
    const body = new api.CreateSmsRequest({ name: ' Mia', email, password: PASSWORD })
    const opened = await backend.call('POST /v1/sms/verification', api.SmsVerificationResponse, { token, body })
    const path = `/v1/sms/verification/${opened.smsVerification?.id}`
    const setNumber = (phoneNumber: string) =>
      backend.call(`PUT ${path}`, api.Empty, { token, body: new api.UpdateSmsVerificationRequest({ phoneNumber }) })
    await setNumber(PHONE)
    await backend.call(`POST ${path}/send`, api.Empty, { token })
    const code = await lastCode()
    // By default the right code from the phone that began. A test replaces one of the two to see
    // that part refused.
    const finishing = (captcha = code, as = token) => ({ token: as, body: new api.CreateSmsUserRequest({ captcha }) })
    return {
      code,
      setNumber,
      askForCall: () => backend.call(`POST ${path}/send/phone`, api.Empty, { token }),
      finish: () => backend.call(`POST ${path}/finish`, api.CreateSmsUserResponse, finishing()),
      refusal: (...given: Parameters<typeof finishing>) => backend.refusal(`POST ${path}/finish`, finishing(...given)),
    }
  }

  let signUp: Awaited<ReturnType<typeof begin>>
  beforeEach(async () => {
    signUp = await begin()
  })

  test('makes one account however often it is finished, and keeps its secrets out of the log', async () => {
    // The answer to finishing may get lost, so a repeat must lead to the same user and not to a
    // second one.
    const { user } = await signUp.finish()
    expect(user?.name).toBe('Mia')
    expect((await signUp.finish()).user?.id).toBe(user?.id)
    // That the account exists already doesn't make a wrong code pass.
    expect(await signUp.refusal('wrong')).toMatchObject({ status: 400 })
    // The capital M shows that signing in ignores the case of the address.
    const signedIn = await backend.call(
      'POST /v1/login',
      api.LoginResponse,
      login('Mia@example.com', { password: PASSWORD }),
    )
    expect(signedIn.user?.id).toBe(user?.id)

    const bodies = JSON.stringify((await backend.control.requests()).map(({ body }) => body))
    // The code is looked for with its quotes, as a whole JSON string. Otherwise the same six
    // digits inside a longer number would fail the test by chance.
    for (const secret of [PASSWORD, `"${signUp.code}"`]) expect(bodies).not.toContain(secret)
  })

  // The rows hold functions because the table is built before `beforeEach` has set `signUp`.
  // Twenty is the limit for wrong codes, and it is checked before the code itself, so even the
  // right one is refused as the twenty-first try.
  test.each<[string, () => Promise<unknown>, RegExp]>([
    ['twenty wrong tries', () => Promise.all(Array.from({ length: 20 }, () => signUp.refusal('wrong'))), /too many/],
    ['ten minutes', () => backend.control.passTime(10 * MINUTE), /expired/],
    ['a change of the number', () => signUp.setNumber('6285550143'), /expired/],
    ['another sign-up has taken the address', async () => (await begin()).finish(), /already has an account/],
    [
      'its account has signed out everywhere',
      async () => {
        // A finished sign-up may be repeated, but not once its sessions were ended: the old code
        // must not open a new one.
        await signUp.finish()
        await backend.control.endSessions('mia@example.com')
      },
      /has ended/,
    ],
    ['another has taken the number', async () => (await begin('max@example.com')).finish(), /another account/],
  ])('refuses the right code after %s', async (_, meanwhile, message) => {
    await meanwhile()
    expect(await signUp.refusal()).toMatchObject({ message: expect.stringMatching(message) })
  })

  test('is told the same code by a call, for ten more minutes', async () => {
    await backend.control.passTime(9 * MINUTE)
    await signUp.askForCall()
    // A new code would make the text message that has already arrived useless.
    expect(await lastCode()).toBe(signUp.code)
    // This is minute 18 since the text message, whose code would have died at minute 10. The call
    // at minute 9 started another ten minutes, so it works until minute 19.
    await backend.control.passTime(9 * MINUTE)
    expect((await signUp.finish()).user?.name).toBe('Mia')
  })

  test('cannot be finished from another phone', async () => {
    // The code is right, so the other token alone causes the refusal: for that phone, there is no
    // such sign-up.
    expect(await signUp.refusal(signUp.code, await newPhone())).toMatchObject({ status: 404 })
  })

  test('brings one welcome coupon for an invitation, which old accounts and the same phone don’t get', async () => {
    // `ivCert` stands for the phone here: two requests with the same one count as coming from the
    // same phone.
    const invitation = (token: api.Token | null, ivCode: string, ivCert = 'A') => ({
      token,
      body: new api.InvitationRequest({ ivCode, ivCert }),
    })
    const refusalOf = async (...given: Parameters<typeof invitation>) =>
      backend.refusal('POST /v1/invitation', invitation(...given))
    const { token } = await signUp.finish()
    await backend.call('POST /v1/invitation', api.Empty, invitation(token, 'FRIEND1001'))
    // The repeat is accepted, yet the list below still holds a single coupon.
    await backend.call('POST /v1/invitation', api.Empty, invitation(token, 'FRIEND1001'))
    expect((await backend.call('GET /v1/coupon', api.CouponResponse, { token })).coupons).toMatchObject([{ id: 314 }])

    const ben = await backend.control.signIn('ben@example.com')
    const newcomer = await backend.control.signIn('new@example.com')
    expect(await refusalOf(token, 'FRIEND1002')).toMatchObject({ code: 'INVALID_IVCODE' })
    // Ben sends a fresh `ivCert`, so that his refusal can't come from the phone having been used.
    expect(await refusalOf(ben.token, 'FRIEND1001', 'B')).toMatchObject({ code: 'INVALID_IVCODE' })
    expect(await refusalOf(newcomer.token, 'FRIEND1004', 'B')).toMatchObject({ code: 'INVALID_IVCODE' })
    // The code is the one that worked above. What stops the newcomer is "A", which the first
    // account has used up.
    expect(await refusalOf(newcomer.token, 'FRIEND1001')).toMatchObject({ code: 'DUPLICATED_IVCERT' })
  })
})

// `mfaSMSConsent` is set so that a missing consent can't be the reason why no code goes out.
test('a wrong password tells nothing about the account and sends nothing', async () => {
  const refusals = await Promise.all(
    ['nobody', 'code', 'weak'].map((name) =>
      backend.refusal('POST /v1/login', login(`${name}@example.com`, { password: 'guessed', mfaSMSConsent: true })),
    ),
  )
  // Each refusal must equal the first one in full, so a message that differs for an unknown
  // address would fail here.
  expect(refusals).toEqual(Array(3).fill({ ...refusals[0], code: 'EMAIL_LOGIN_FAILED' }))
  expect(await backend.control.outbox()).toEqual([])
})

test('a sign-in code works once', async () => {
  // The password is right, so this refusal is the step that sends the code.
  await backend.refusal('POST /v1/login', login('code@example.com', { mfaSMSConsent: true }))
  const withCode = login('code@example.com', { mfaCode: await lastCode() })
  await backend.call('POST /v1/login', api.LoginResponse, withCode)
  expect(await backend.refusal('POST /v1/login', withCode)).toMatchObject({ status: 400 })
})

test('a reset link works for one password and an hour, and an unknown address gets the same answer', async () => {
  const ask = (email: string) =>
    backend.call('POST /v1/password/reset', api.PasswordResetResponse, {
      body: new api.PasswordResetRequest({ email }),
    })
  async function newLink() {
    await ask('ana@example.com')
    // The token follows the "#" of the link, and `slice(1)` cuts that sign off.
    const token = new URL((await lastSent())?.link ?? '').hash.slice(1)
    return (password: string) => ({
      body: new api.PasswordResetUpdateRequest({ token, password, passwordConfirmation: password }),
    })
  }
  const expectDead = async (link: Awaited<ReturnType<typeof newLink>>) =>
    expect(await backend.refusal('POST /v1/password/reset/update', link('other-Tree-42!'))).toMatchObject({
      status: 400,
    })

  // Compares the whole answers, since any difference would tell who has an account.
  expect(await ask('nobody@example.com')).toEqual(await ask('ana@example.com'))
  const old = await newLink()
  await backend.control.passTime(HOUR)
  await expectDead(old)

  // Both links exist before either is used, which shows that a new link leaves the older one
  // alive, but a used one ends it.
  const [spare, used] = [await newLink(), await newLink()]
  // The second is a repeat after a lost answer.
  for (const _ of 'ab') await backend.call('POST /v1/password/reset/update', api.Empty, used(PASSWORD))
  // The link took the same password twice, but this try brings a different one, and that is
  // refused.
  await expectDead(used)
  await expectDead(spare)
})
