import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()

test('a block bars following in both directions', async () => {
  const [ana, ben] = [await backend.control.signIn('ana@example.com'), await backend.control.signIn('ben@example.com')]
  await backend.call('POST /v1/users/1001/block', api.BlockResponse, ben)
  expect(await backend.refusal('POST /v1/users/1002/follow', ana)).toMatchObject({ status: 403 })
  expect(await backend.refusal('POST /v1/users/1001/follow', ben)).toMatchObject({ status: 403 })
})

test('the bell is pointed out only once', async () => {
  const ana = await backend.control.signIn('ana@example.com')
  const open = () => backend.call('GET /v1/users/1002?includeCancelStats=true', api.UserProfileResponse, ana)
  expect((await open()).messageToEncourageTurningOnNotification).toContain('Ben Okafor')
  expect(await open()).toMatchObject({ messageToEncourageTurningOnNotification: '', infoBanner: null })
})
