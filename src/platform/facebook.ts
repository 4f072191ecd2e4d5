import { UserCancelledError } from '@/util/errors'
import { chooseAccount } from './stand-in/signInSheet'
import { createStandIn } from './stand-in/standIn'

const ACCOUNTS = {
  'Fran Booker': {
    accessToken: 'sim.facebook.fran@facebook.example',
    profile: { name: 'Fran Booker', email: 'fran@facebook.example', gender: 'female', birthday: '04/12/1991' },
  },
  'Jo (no email)': { accessToken: 'sim.facebook.10407', profile: { name: 'Jo' } },
}

const standIn = createStandIn('facebook')

let current: { accessToken: string } | undefined

export const facebook = {
  logOut() {
    standIn.tell('logOut')
    current = undefined
  },

  async logInWithPermissions(permissions: string[]) {
    try {
      current = await standIn.ask('logIn', { permissions }, { succeed: () => chooseAccount('Facebook', ACCOUNTS) })
      return { isCancelled: false }
    } catch (error) {
      if (error instanceof UserCancelledError) return { isCancelled: true }
      throw error
    }
  },

  getCurrentAccessToken: () =>
    standIn.ask('getCurrentAccessToken', undefined, {
      succeed: () => current && { accessToken: current.accessToken },
      refuse: () => undefined,
    }),

  /** The answer is as Facebook gives it, unchecked. */
  requestGraph: (path: '/me', { accessToken, fields }: { accessToken: string; fields: string }) =>
    standIn.ask<unknown>(
      'requestGraph',
      { path, fields },
      { succeed: () => Object.values(ACCOUNTS).find((account) => account.accessToken === accessToken)?.profile },
    ),
}
