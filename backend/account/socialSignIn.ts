/*
 * Signs users in, and up, through Apple, Google and Facebook. Each route turns its token into a
 * provider and subject with accountOf, and ownerOf finds the user whom that pair lets in. Apple
 * and Google register an unknown pair within the same request. Facebook answers 404 first and
 * registers through a second route, which takes the name and address from the user. Both ways
 * enter through enterByProvider, which holds back accounts that need a code.
 */
import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput, Refusal } from '../frame/refusal.ts'
import { routeWithBody, type Viewer } from '../frame/routing.ts'
import { storeUpload, uploadPath } from '../pictures/uploads.ts'
import { changeUser, createUser, getUser, type UserColumns } from '../users/users.ts'
import { MAX_NAME_LENGTH, nameFaultOf } from './nameRules.ts'
import { signedInAs, signsInWithCode } from './signIn.ts'
import { emailFaultOf, requireFreeAddress } from './signUp.ts'

/** Only the provider that an account was made with opens it. Another one merely vouches for the user. */
export const PROVIDER_ACCOUNT_TABLE = `
  CREATE TABLE provider_accounts (
    provider TEXT NOT NULL, subject TEXT NOT NULL COLLATE NOCASE, userId INTEGER NOT NULL,
    opensAccount BOOLEAN NOT NULL, PRIMARY KEY (provider, subject)
  );`

type Provider = 'apple' | 'google' | 'facebook'
/**
 * The field names match the columns of provider_accounts, because the object is spread straight
 * into the inserts.
 */
type ProviderAccount = { provider: Provider; subject: string }

/** The stand-ins' tokens read "sim.<provider>.<subject>", and the subject is the address if the provider has one. */
function accountOf(provider: Provider, token: string): ProviderAccount {
  const [, subject] = new RegExp(`^sim\\.${provider}\\.(\\S{1,254})$`).exec(token) ?? []
  if (!subject) throw badInput('We couldn’t check this sign-in. Please try again.')
  return { provider, subject }
}

function holderOf(db: Database, { provider, subject }: ProviderAccount) {
  const sql = 'SELECT userId, opensAccount FROM provider_accounts WHERE provider = ? AND subject = ?'
  return db.get<{ userId: number; opensAccount: boolean }>(sql, provider, subject)
}

/**
 * A link that merely vouches gives undefined, just like no link at all, so its provider account
 * can still be used to register.
 */
function ownerOf(db: Database, account: ProviderAccount) {
  const holder = holderOf(db, account)
  return holder?.opensAccount ? holder.userId : undefined
}

/** A token never opens an account that merely has the same address: that would go around its password and code. */
function register(db: Database, account: ProviderAccount, user: Pick<UserColumns, 'name' | 'email'>) {
  const fault = emailFaultOf(user.email)
  if (fault) throw badInput(fault)
  // It may be their own, from before a password reset.
  requireFreeAddress(db, user.email, ' Sign in with your email and password.')
  // Apple and Google pass the subject itself as the address, so it counts as verified. With
  // Facebook the user may enter a different one, which the provider says nothing about.
  const isEmailVerified = user.email.toLowerCase() === account.subject.toLowerCase()
  const userId = createUser(db, { ...user, isEmailVerified, demands: ['USER_AGREEMENT_CONSENT_REQUIRED'] })
  // It may have vouched for somebody else before.
  db.run('DELETE FROM provider_accounts WHERE provider = ? AND subject = ?', account.provider, account.subject)
  // The primary key allows one row for each provider account, so an old link has to be gone by
  // now. Only a vouching link can be lost that way, because callers register only after ownerOf
  // found nobody.
  db.insert('provider_accounts', { ...account, userId, opensAccount: true })
  return userId
}

/** A provider's sign-in has no step for a code, so it is no way around the password and code of an account. */
function enterByProvider(viewer: Viewer, userId: number) {
  const user = getUser(viewer.db, userId)
  // An account without a password passes, since the advice to sign in with one would lead nowhere.
  if (user.passwordHash && signsInWithCode(user)) {
    throw new Refusal(403, 'UNKNOWN', 'This account uses two-step verification. Sign in with your email and password.')
  }
  return signedInAs(viewer, user)
}

function signInOrUp(viewer: Viewer, account: ProviderAccount, givenName: string) {
  const knownId = ownerOf(viewer.db, account)
  // Trimmed after the cut, because the cut may fall right behind a space.
  const shortName = givenName.slice(0, MAX_NAME_LENGTH).trim()
  // A provider's name that breaks the rules is replaced instead of refused.
  const name = nameFaultOf(shortName) ? 'New member' : shortName
  // The name serves only a new account. A known user keeps the name they have.
  const userId = knownId ?? register(viewer.db, account, { name, email: account.subject })
  return { ...enterByProvider(viewer, userId), isNewUser: knownId === undefined }
}

/** "gwen.ortiz@…" is "Gwen Ortiz". */
const nameInAddress = (email: string) =>
  email
    .replace(/@.*/, '')
    .replace(/[\W_]+/g, ' ')
    .replace(/\b\w/g, (letter) => letter.toUpperCase())

/** An account can do without the provider's picture. */
function photoFrom(db: Database, userId: number, bytes: Uint8Array) {
  try {
    return uploadPath(storeUpload(db, userId, bytes))
  } catch (error) {
    // Only a refused picture becomes an empty path. Other errors go on to the caller.
    if (error instanceof Refusal) return ''
    throw error
  }
}

export const socialSignInRoutes = [
  routeWithBody('POST /v1/apple/login', api.LoginAppleRequest, api.LoginAppleResponse, (call, request) => {
    const account = accountOf('apple', request.authorizationCode)
    // Picked one by one, because signedInAs also returns a profile, which this answer leaves out.
    const { token, user, isNewUser } = signInOrUp(call, account, request.name)
    return { token, user, isNewUser, isEmailHidden: account.subject.includes('@relay.') }
  }),

  routeWithBody('POST /v1/google/sign_in', api.LoginGoogleRequest, api.LoginGoogleResponse, (call, request) => {
    const account = accountOf('google', request.googleIdToken)
    // No name is read from this request, so a new account takes one from the address.
    return signInOrUp(call, account, nameInAddress(account.subject))
  }),

  routeWithBody('POST /v1/facebook/login', api.LoginFacebookRequest, api.LoginFacebookResponse, (call, request) => {
    const userId = ownerOf(call.db, accountOf('facebook', request.facebookAccessToken))
    // Nothing is created here. The code tells the app that the Facebook user has to register
    // first.
    if (userId === undefined) throw new Refusal(404, 'FACEBOOK_UNREGISTERED', 'This Facebook user has no account yet.')
    return enterByProvider(call, userId)
  }),

  routeWithBody(
    'POST /v1/facebook/user',
    api.RegisterFacebookRequest,
    api.RegisterFacebookResponse,
    (call, request) => {
      const { db } = call
      const account = accountOf('facebook', request.facebookAccessToken)
      let userId = ownerOf(db, account)
      // If the account exists already, as in a repeat after a lost answer, the form's fields are
      // ignored and the user simply signs in.
      if (userId === undefined) {
        const [name, email] = [request.name.trim(), request.email.trim()]
        // An empty address is caught here to give the confirmation code below. A malformed one is
        // refused later, by register.
        const fault = email ? nameFaultOf(name) : 'Please enter your email address.'
        if (fault) throw new Refusal(400, 'FACEBOOK_CONFIRMATION_REQUIRED', fault)
        userId = register(db, account, { name, email })
        // The picture is stored under the user's id, so this has to wait until the account exists.
        changeUser(db, userId, { gender: request.gender, photo: photoFrom(db, userId, request.photo) })
      }
      const { token, user } = enterByProvider(call, userId)
      return { token, user }
    },
  ),

  routeWithBody('POST /v1/facebook/verification', api.FacebookVerificationRequest, api.Empty, (call, request) => {
    const userId = call.requireUser()
    const account = accountOf('facebook', request.facebookAccessToken)
    const holder = holderOf(call.db, account)
    // The link vouches for the user but can't be used to sign in. If they hold the link already,
    // it stays unchanged, including whether it opens the account.
    if (!holder) call.db.insert('provider_accounts', { ...account, userId, opensAccount: false })
    else if (holder.userId !== userId) throw badInput('This Facebook account belongs to another Vendaro account.')
    return {}
  }),
]
