import { inspect } from 'node:util'
import { afterEach, expect, test } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { updateInvitationCode } from '@/core/preferences/invitationPreferences'
import { getStringFromStorage } from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { logout } from '@/core/store/authOperations'
import type { AppThunk } from '@/core/store/hooks'
import { standInControl } from '@/platform/stand-in/control'
import { AppleAuthenticationScreenSource, loginWithApple } from './appleOperations'
import { FacebookConfirmationRequiredError, loginWithFacebook } from './facebookOperations'
import { loginWithGoogle } from './googleOperations'

afterEach(() => standInControl.reset())

const storedCode = () => getStringFromStorage(StorageKeys.INVITATION_CODE)

test.each<[string, () => AppThunk<Promise<unknown>>, string[]]>([
  ['Apple', () => loginWithApple(AppleAuthenticationScreenSource.LOGIN), ['reg_login_start', 'reg_signup_comp']],
  ['Google', loginWithGoogle, ['reg_login_start', 'reg_login_comp']],
  ['Facebook', loginWithFacebook, ['reg_login_start', 'reg_signup_start', 'reg_signup_comp']],
])('a new %s account keeps its invitation code, an existing one drops it', async (_, signIn, eventsOfSignUp) => {
  const app = await startTestApp()
  standInControl.set('appleAuthentication.signIn', { answer: { authorizationCode: 'sim.apple.al@apple.example' } })
  standInControl.set('googleSignIn.signIn', { answer: { idToken: 'sim.google.gwen@google.example' } })
  standInControl.set('facebook.logIn', { answer: { accessToken: 'sim.facebook.fran@facebook.example' } })
  await app.dispatch(updateInvitationCode('FRIEND1001'))

  await app.dispatch(signIn())
  const userId = app.getState().auth.currentUserID
  expect([userId, await storedCode()]).toEqual([expect.any(String), 'FRIEND1001'])
  const events = async () => (await app.control.events()).map(({ eventId }) => eventId).sort()
  await expect.poll(events).toEqual(eventsOfSignUp.sort())

  await app.dispatch(logout())
  await app.dispatch(signIn())
  expect([app.getState().auth.currentUserID, await storedCode()]).toEqual([userId, undefined])
})

test('the request to confirm a Facebook sign-up cannot print the token that it carries', async () => {
  const app = await startTestApp()
  standInControl.set('facebook.logIn', { answer: { accessToken: 'sim.facebook.10407' } })
  const { payload } = await app.dispatch(loginWithFacebook())

  expect(payload instanceof FacebookConfirmationRequiredError && payload.token).toBe('sim.facebook.10407')
  expect(inspect(payload, { showHidden: true }) + JSON.stringify(payload)).not.toContain('10407')
})
