import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()

test('a block keeps both sides off each other’s profile and items, and both can still take back what they did', async () => {
  const { control } = backend
  const [ana, ben] = [await control.signIn('ana@example.com'), await control.signIn('ben@example.com')]
  const lamp = await control.listItem({ seller: 'ben@example.com', name: 'Lamp' })
  const rug = await control.listItem({ seller: 'ana@example.com', name: 'Rug' })
  const comment = api.AddCommentRequest.fromObject({ comment: { body: { string: 'I know where you live' } } })
  const bell = (isEnabled: boolean) => new api.PutNotificationSettingsSellerUpdatesRequest({ isEnabled })
  await backend.call('POST /v1/users/1001/block', api.BlockResponse, ben)

  for (const [{ token }, otherId, itemId] of [
    [ana, 1002, lamp.id],
    [ben, 1001, rug.id],
  ] as const) {
    const updates = `notification/settings/seller_updates/${otherId}`
    for (const [path, body] of [
      [`users/${otherId}/follow`],
      [`item/${itemId}/like`],
      [`item/${itemId}/comments`, comment],
      [updates, bell(true)],
    ] as const) {
      expect([path, (await backend.refusal(`POST /v1/${path}`, { token, body })).status]).toEqual([path, 403])
    }
    await backend.call(`DELETE /v1/item/${itemId}/like`, api.Empty, { token })
    await backend.call(`POST /v1/${updates}`, api.Empty, { token, body: bell(false) })
  }
})

test('the bell is pointed out only once', async () => {
  const ana = await backend.control.signIn('ana@example.com')
  const open = () => backend.call('GET /v1/users/1002?includeCancelStats=true', api.UserProfileResponse, ana)
  expect((await open()).messageToEncourageTurningOnNotification).toContain('Ben Okafor')
  expect(await open()).toMatchObject({ messageToEncourageTurningOnNotification: '', infoBanner: null })
})
