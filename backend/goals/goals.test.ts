import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()

const wish = (fields: Partial<api.GoalStartRequest>) =>
  new api.GoalStartRequest({ targetAmount: 500_000, goalTypeId: 1, ...fields })

test.each([
  ['no amount', { targetAmount: 0 }],
  ['less than is earned', { targetAmount: 100 }],
  ['an unknown type', { goalTypeId: 99 }],
  ['own words that are blank', { goalTypeId: 6, description: '  ' }],
])('a goal with %s is refused', async (_, fields) => {
  const { token } = await backend.control.signIn('ben@example.com')
  expect(await backend.refusal('POST /v1/goal/edit', { token, body: wish(fields) })).toMatchObject({ status: 400 })
})

test.each([
  ['a running goal goes on', 'ben@example.com', true],
  ['a reached goal gives way to a new one', 'dana@example.com', false],
])('on saving, %s', async (_, email, isSame) => {
  const { token } = await backend.control.signIn(email)
  const latest = () => backend.call('GET /v1/goal/latest', api.Goal, { token })
  const before = await latest()
  await backend.call('POST /v1/goal/edit', api.Empty, { token, body: wish({}) })
  const after = await latest()
  expect(after).toMatchObject({ targetAmount: 500_000, completed: 0 })
  expect([after.id === before.id, after.created === before.created]).toEqual([isSame, isSame])
})

test('a name with markup is drawn as it is, and no sale gives no picture', async () => {
  const picturesOf = async (email: string) => {
    const { token } = await backend.control.signIn(email)
    const body = new api.UpdateUserProfileRequest({ name: `<b>${email[0]} & Sons` })
    await backend.call('PUT /v1/profile', api.UpdateUserProfileResponse, { token, body })
    return (await backend.call('POST /v1/users/self/share_previews', api.PostUserSharePreviewsResponse, { token }))
      .shareImagePreviews
  }
  expect(await picturesOf('ben@example.com')).toHaveLength(4)
  expect(await picturesOf('new@example.com')).toEqual([])
})

test('a sale counts from its completion, also when it was ordered before the goal', async () => {
  const { control } = backend
  const { token } = await control.signIn('cora@example.com')
  const item = await control.listItem({ seller: 'cora@example.com', name: 'Lamp', price: 9000 })
  const order = await control.placeOrder({ buyer: 'ana@example.com', itemIds: [item.id], state: 'buyer_rated' })
  await control.passTime(60)
  await backend.call('POST /v1/goal/edit', api.Empty, { token, body: wish({ targetAmount: order.earnings }) })
  const isReached = async () => (await backend.call('GET /v1/goal/latest', api.Goal, { token })).completed !== 0
  expect(await isReached()).toBe(false)
  await control.moveOrder({ id: order.id, step: 'rateAsSeller' })
  expect(await isReached()).toBe(true)
})
