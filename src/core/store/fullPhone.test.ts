import { afterEach, expect, test, vi } from 'vitest'
import { startTestApp } from '@/app/testApp'
import * as alert from '@/platform/alert'
import { keyValueStore } from '@/platform/keyValueStore'
import { secureStore } from '@/platform/secureStore'
import { loginWithEmail } from '@/screen/sign-in/operations/loginOperations'
import { logout } from './authOperations'
import { restoreDeviceCerts } from './deviceCertOperations'

const FULL = new Error('database or disk is full')

function fill(...stores: Pick<typeof secureStore, 'set' | 'remove'>[]) {
  for (const store of stores) {
    vi.spyOn(store, 'set').mockRejectedValue(FULL)
    vi.spyOn(store, 'remove').mockRejectedValue(FULL)
  }
}

afterEach(() => void vi.restoreAllMocks())

test('a full phone signs in, with one certificate until the app ends', async () => {
  const app = await startTestApp()
  fill(keyValueStore, secureStore)
  await app.dispatch(loginWithEmail({ email: 'ana@example.com', password: 'sample-pass' })).unwrap()
  expect(app.getState().auth.currentUserID).toBe('1001')
  const certificates = [await app.dispatch(restoreDeviceCerts()), await app.dispatch(restoreDeviceCerts())]
  expect(certificates[0]?.payload).toEqual(certificates[1]?.payload)
})

// One of the two alone signs nobody in at the next start.
test.each([
  ['token and user', [keyValueStore, secureStore], 1],
  ['the token', [secureStore], 0],
  ['the user', [keyValueStore], 0],
])('a sign-out that can’t delete %s warns of it only if that matters', async (_, full, warnings) => {
  const app = await startTestApp({ signedInAs: 'ana@example.com' })
  const present = vi.spyOn(alert, 'presentAlert').mockImplementation(() => {})
  fill(...full)
  await app.dispatch(logout())
  expect(present).toHaveBeenCalledTimes(warnings)
})
