import { UserCancelledError } from '@/util/errors'
import { noop } from '@/util/values'
import { chooseAccount } from './stand-in/signInSheet'
import { createStandIn } from './stand-in/standIn'

export const GOOGLE_CANCELLED = 'SIGN_IN_CANCELLED'

const ACCOUNTS = {
  'Gwen Ortiz': { idToken: 'sim.google.gwen.ortiz@google.example' },
  'Gil Tanaka': { idToken: 'sim.google.gil.tanaka@google.example' },
}

const standIn = createStandIn('googleSignIn')

function failWithCode(error: Error): never {
  const code = error instanceof UserCancelledError ? GOOGLE_CANCELLED : 'SIGN_IN_FAILED'
  throw Object.assign(new Error(error.message), { code })
}

export const googleSignIn = {
  configure: (clientIds: { iosClientId: string; webClientId: string }) => standIn.tell('configure', clientIds),

  /** Fails without them. */
  hasPlayServices: () => standIn.ask('hasPlayServices', undefined, { succeed: noop }),

  /** Fails with an error that has a `code`. */
  signIn: () =>
    standIn.ask('signIn', undefined, { succeed: () => chooseAccount('Google', ACCOUNTS) }).catch(failWithCode),
}
