/*
 * Signs in with an Apple account chosen from a fixed list. `signIn` asks `standIn`, which on
 * success opens the account chooser, and the chosen entry becomes the credential. Failures pass
 * through `failWithCode`, so callers tell them apart by `code` and not by class.
 */
import { Platform } from 'react-native'
import { UserCancelledError } from '@/util/errors'
import { chooseAccount } from './stand-in/signInSheet'
import { createStandIn } from './stand-in/standIn'

export type AppleRealUserStatus = 'unsupported' | 'notDetermined' | 'likelyReal'
export type AppleCredential = {
  authorizationCode: string
  /** Only at the first authorization, and only if the user shares it. */
  fullName?: { givenName?: string; familyName?: string }
  realUserStatus?: AppleRealUserStatus
}

export const APPLE_CANCELED = 'ERR_CANCELED'

/**
 * The second account has no `fullName`, so callers meet the case in which no name is shared.
 */
const ACCOUNTS: Record<string, AppleCredential> = {
  'Avery Stone': {
    authorizationCode: 'sim.apple.avery@apple.example',
    fullName: { givenName: 'Avery', familyName: 'Stone' },
    realUserStatus: 'likelyReal',
  },
  'Hide my details': { authorizationCode: 'sim.apple.k7x2@relay.apple.example', realUserStatus: 'notDetermined' },
}

const standIn = createStandIn('appleAuthentication')

/**
 * Makes a new error with only the old message: a `UserCancelledError` gets `APPLE_CANCELED`,
 * anything else the general code. It returns `never`, so `signIn` still resolves to a credential
 * alone.
 */
function failWithCode(error: Error): never {
  const code = error instanceof UserCancelledError ? APPLE_CANCELED : 'ERR_APPLE_AUTHENTICATION_REQUEST_FAILED'
  throw Object.assign(new Error(error.message), { code })
}

export const appleAuthentication = {
  isAvailable: Platform.OS !== 'android',

  /** Fails with an error that has a `code`. */
  signIn: ({ scopes }: { scopes: ('fullName' | 'email')[]; nonce: string }) =>
    standIn.ask('signIn', { scopes }, { succeed: () => chooseAccount('Apple', ACCOUNTS) }).catch(failWithCode),
}
