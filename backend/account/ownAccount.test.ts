/*
 * Checks what signed-in users can do to their own account: change address, password and profile,
 * prove who they are, and delete it. Most tests sign in through `backend.control`, act with that
 * token, and then judge by what a later request still shows or refuses. Codes and links are read
 * from the outbox by recipient. Where an answer may get lost on its way, the same request is sent
 * twice.
 */
import { describe, expect, test } from 'vitest'
import { api, type Fields } from '../../src/schema/api.ts'
import { SAMPLE_PASSWORD } from '../control/controlClient.ts'
import { MINUTE } from '../frame/time.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()

/**
 * Each call opens a session of its own, so two tokens of one address act as two phones of the same
 * user.
 */
const tokenOf = async (email: string) => (await backend.control.signIn(email)).token
const selfOf = (token: api.Token | null) => backend.call('GET /v1/users/self', api.UserSelfResponse, { token })
const lastSentTo = async (recipient: string) => (await backend.control.outbox(recipient)).at(-1)
const login = (email: string, mfaCode?: string) => ({
  body: new api.LoginRequest({ email, password: SAMPLE_PASSWORD, mfaCode }),
})

const IDENTITY = 'PUT /v1/users/self/identity'
/**
 * The current password is right unless `fields` replaces it, so a refusal has to come from
 * something else.
 */
const change = (token: api.Token, fields: Fields<api.UpdateIdentityRequest>) => ({
  token,
  body: new api.UpdateIdentityRequest({ currentPassword: SAMPLE_PASSWORD, ...fields }),
})

describe('a change of address or password', () => {
  const CODYS_PHONE = '4155550104'

  // Leaves a proof for the session of `token` but makes no change yet. The code is looked up under
  // the phone number because it goes there, not to the address.
  async function proveCode(token: api.Token) {
    await backend.call('POST /v1/mfa/send', api.MFASendResponse, { token, body: new api.MFASendRequest() })
    const body = new api.MFAVerifyRequest({ mfaCode: (await lastSentTo(CODYS_PHONE))?.code ?? '' })
    await backend.call('POST /v1/mfa/verify', api.MFAVerifyResponse, { token, body })
  }

  test('needs a fresh code of the same session, once for each change', async () => {
    const [token, other] = [await tokenOf('code@example.com'), await tokenOf('code@example.com')]
    const wish = { email: 'cody@example.org' }
    const isRefused = async (token: api.Token) =>
      expect(await backend.refusal(IDENTITY, change(token, wish))).toMatchObject({ code: 'MFA_REQUIRED' })

    // The password is right, so this shows that it isn't enough for a user who has codes switched
    // on.
    await isRefused(token)
    await proveCode(token)
    // The proof is stored with the id of the session that typed the code. The other session
    // belongs to the same user and is refused all the same.
    await isRefused(other)
    // A proof lasts ten minutes, so after eleven it no longer counts.
    await backend.control.passTime(11 * MINUTE)
    await isRefused(token)
    await proveCode(token)
    await backend.call(IDENTITY, api.UpdateIdentityResponse, change(token, wish))
    // The change has used up the proof, so even the same wish needs a new code.
    await isRefused(token)
  })

  // Each row fails at a different check. "ANA" is in capitals to show that a taken address is
  // found whatever its case, and "tiny" has four characters where six are needed. The last row
  // also has a good new address, which must not be stored without the password.
  test.each([
    [{ email: 'noor@example.org', currentPassword: 'guess' }, /current password/],
    [{ email: 'ANA@example.com' }, /already has an account/],
    [{ email: 'noor@example.org x' }, /full email address/],
    [{ email: 'noor@example.org', password: 'tiny' }, /6 to 128/],
  ])('%o is refused and changes nothing', async (fields, message) => {
    const token = await tokenOf('new@example.com')
    expect(await backend.refusal(IDENTITY, change(token, fields))).toMatchObject({
      message: expect.stringMatching(message),
    })
    // Signing in with the old address and password still works, so nothing was stored.
    await backend.call('POST /v1/login', api.LoginResponse, login('new@example.com'))
  })

  test('a new password ends the other sessions, and can be sent again when its answer got lost', async () => {
    const [token, other] = [await tokenOf('new@example.com'), await tokenOf('new@example.com')]
    const wish = { email: 'new@example.com', password: 'plum-Tree-42!' }
    await backend.call(IDENTITY, api.UpdateIdentityResponse, change(token, wish))
    // This still sends the old password as the current one, which is wrong by now. It passes
    // because the new password in the same request matches the stored one.
    await backend.call(IDENTITY, api.UpdateIdentityResponse, change(token, wish))
    // The address is the same as before, so it must stay verified.
    expect((await selfOf(token)).profile?.emailVerified).toBe(true)
    // The change spares the session that made it and ends the other.
    expect(await backend.refusal('GET /v1/users/self', { token: other })).toMatchObject({ code: 'FORCE_LOGOUT' })
  })

  test('a link verifies only the address that it went to', async () => {
    const token = await tokenOf('new@example.com')
    // Does the part of the link's page: it takes what follows the "#" and sends it as the query.
    // The token is base64url, so it needs no escaping.
    const confirmation = async (email: string) =>
      `POST /v1/email_confirmation?token=${(await lastSentTo(email))?.link?.split('#')[1]}`
    // The second change makes the first link outdated, though it is far from its expiry.
    for (const email of ['mine@example.org', 'stranger@example.org']) {
      await backend.call(IDENTITY, api.UpdateIdentityResponse, change(token, { email }))
    }

    await backend.refusal(await confirmation('mine@example.org'))
    expect((await selfOf(token)).profile?.emailVerified).toBe(false)
    await backend.call(await confirmation('stranger@example.org'), api.Empty)
    expect((await selfOf(token)).profile?.emailVerified).toBe(true)
  })
})

test.each([
  ['sim.google.code@example.com', 'DUPLICATED_EMAIL'],
  ['sim.apple.gwen@google.example', 'INVALID_PARAMETER'],
  ['', 'INVALID_PARAMETER'],
])('the Google token "%s" opens no account', async (googleIdToken, code) => {
  const body = new api.LoginGoogleRequest({ googleIdToken })
  expect(await backend.refusal('POST /v1/google/sign_in', { body })).toMatchObject({ code })
})

test('a field of the profile that is not sent stays, an empty one is emptied, and a name has no blanks around it', async () => {
  const token = await tokenOf('ana@example.com')
  const before = await selfOf(token)
  // Leaves the name out and sends an empty introduction. If the two were treated alike, either the
  // name would be lost or the introduction couldn't be cleared.
  const body = new api.UpdateUserProfileRequest({ introduction: '' })
  await backend.call('PUT /v1/profile', api.UpdateUserProfileResponse, { token, body })
  expect(await selfOf(token)).toMatchObject({ user: before.user, profile: { introduction: '' } })

  const renaming = { token, body: new api.UpdateUserProfileRequest({ name: ' Ana R. ' }) }
  expect(await backend.call('PUT /v1/profile', api.UpdateUserProfileResponse, renaming)).toMatchObject({
    user: { name: 'Ana R.' },
  })
})

test('neither an open order nor a balance lets an account go', async () => {
  const { control } = backend
  const token = await tokenOf('new@example.com')
  // Gives a function, since the same request is made at two stages and meets a different obstacle
  // each time.
  const deletion = () => backend.refusal('POST /v1/me/delete', { token, body: new api.DeleteAccountRequest() })
  const item = await control.listItem({ seller: 'new@example.com', name: 'Red boots', price: 4000 })

  // The buyer has rated but the seller hasn't, so the order still counts as in progress.
  const { id } = await control.placeOrder({ buyer: 'ana@example.com', itemIds: [item.id], state: 'buyer_rated' })
  expect(await deletion()).toMatchObject({ message: expect.stringMatching(/orders are complete/) })
  // The seller's rating completes the order. The price then lies in the seller's balance, which is
  // the next obstacle.
  await control.moveOrder({ id, step: 'rateAsSeller' })
  expect(await deletion()).toMatchObject({ message: expect.stringMatching(/balance/) })
})

test('a deleted account takes its photos along, but for those of what was ordered', async () => {
  const { control } = backend
  const token = await tokenOf('new@example.com')
  // Takes the whole way of a real listing, from upload to sale, so that the photo is stored as an
  // upload of this user.
  async function list(name: string) {
    // The data starts like a GIF, and the name makes each photo different.
    const photo = new api.PhotoUploadRequest({ data: new TextEncoder().encode(`GIF89a ${name}`) })
    const { id } = await backend.call('POST /v1/temp/photo', api.PhotoUploadResponse, { token, body: photo })
    const terms = { name, price: 2000, photos: [id], shippingClassIds: [2], shippingZipCode: '94103' }
    const item = new api.SellItem(terms)
    const question = { body: new api.SmartSalesFeeRequest({ sellItem: item }) }
    // The fees have to be asked for first, as the listing must carry both their sum and the
    // `feePayload` of this answer.
    const answer = await backend.call('POST /v1/sell/smart_fee', api.SmartSalesFeeResponse, question)
    const fees = answer.fees.reduce((sum, { calculatedFee }) => sum + calculatedFee, 0)
    const body = new api.SellItemRequest({ item, fees, feePayload: answer.feePayload, exhibitToken: name })
    const listed = await backend.call('POST /v1/item', api.SellItemResponse, { token, body })
    return { id: listed.id, photo: `${backend.origin}/img/upload/${id}` }
  }
  const [lamp, boots] = [await list('Brass lamp'), await list('Red boots')]
  const order = await control.placeOrder({ buyer: 'ana@example.com', itemIds: [boots.id] })
  // A running order would forbid the deletion. Canceled, it no longer does, but its item still
  // counts as ordered.
  await control.moveOrder({ id: order.id, step: 'cancel' })
  await backend.call('POST /v1/me/delete', api.Empty, { token, body: new api.DeleteAccountRequest() })
  // Nobody ordered the lamp, so its photo is gone. The photo of the boots stays for the buyer.
  expect([(await fetch(lamp.photo)).status, (await fetch(boots.photo)).status]).toEqual([404, 200])
})

test('a deleted account likes nothing any more, shows no face, and its invite code gives no coupon', async () => {
  const { control } = backend
  const token = await tokenOf('new@example.com')
  const { id } = await control.listItem({ seller: 'ben@example.com', name: 'Brass lamp', price: 4000 })
  const like = (token: api.Token) => backend.call(`POST /v1/item/${id}/like`, api.LikeItemResponse, { token })
  // The like has to exist before the deletion, or the count below would prove nothing.
  await like(token)
  // Read now, because the token stops working with the deletion.
  const body = new api.InvitationRequest({ ivCode: (await selfOf(token)).self?.ivCode })

  const photo = new api.UpdateUserProfileRequest({ photo: Uint8Array.of(0xff, 0xd8, 0xff) })
  // The address of the photo comes from this answer, as the profile can't be asked for it later.
  const { user } = await backend.call('PUT /v1/profile', api.UpdateUserProfileResponse, { token, body: photo })

  const deletion = { token, body: new api.DeleteAccountRequest() }
  await backend.call('POST /v1/me/delete', api.Empty, deletion)
  // The first answer may have got lost.
  expect(await backend.refusal('POST /v1/me/delete', deletion)).toMatchObject({
    code: 'FORCE_LOGOUT',
    message: 'Your account has been deleted.',
  })
  expect((await fetch(user?.photoUrl ?? '')).status).toBe(404)
  const ana = await tokenOf('ana@example.com')
  // Ana's like is the only one left. Had the deleted account's like stayed, the count would be 2.
  expect(await like(ana)).toMatchObject({ count: 1 })
  expect(await backend.refusal('POST /v1/invitation', { token: ana, body })).toMatchObject({
    message: 'This invite code isn’t valid.',
  })
})

// Each row spoils one field of a form that is otherwise the same, so the message has to name just
// that field.
test.each([
  [{ ssnLast4: '6789' }, 'your SSN'],
  [{ birthday: '19900231' }, 'your date of birth'],
  [{ birthday: `${new Date().getFullYear() - 17}0101` }, 'your date of birth'],
  [{ zipCode1: '' }, 'your ZIP code'],
])('an identification with %o is refused by naming %s', async (fields, words) => {
  const place = { address1: '1 Elm St', zipCode1: '60601', city: 'Chicago', state: 'IL' }
  // `ssnLast4` is a long text here, not four digits. The first row sends the bare digits, and that
  // is what gets refused.
  const person = { firstName: 'Chen', lastName: 'Wu', birthday: '19900102', ssnLast4: 'x'.repeat(344) }
  const body = new api.PostKycVerifyCipRequest({ ...place, ...person, ...fields })
  const refusal = await backend.refusal('POST /v1/kyc/verify/cip', { token: await tokenOf('check@example.com'), body })
  expect(refusal).toMatchObject({ message: expect.stringContaining(words) })
})
