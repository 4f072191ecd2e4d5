import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { DAY } from '../frame/time.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()

async function hubOf(email: string) {
  const { token } = await backend.control.signIn(email)
  return {
    token,
    listLamp: () => backend.control.listItem({ seller: 'ben@example.com', name: 'Lamp', price: 4000 }),
    async cards() {
      const { contents } = await backend.call(`GET /v1/home?tab=${api.HomeTab.FOR_YOU}`, api.HomeResponse, { token })
      return Object.fromEntries((contents?.cardContents?.cards ?? []).map(({ title, link }) => [title, link]))
    },
  }
}

test('a price drop waits until its item has been looked at', async () => {
  const { control } = backend
  const { token, listLamp, cards } = await hubOf('new@example.com')
  const { id } = await listLamp()
  const open = () => backend.call(`GET /v1/item/${id}/details`, api.ItemDetailResponse, { token })
  const dropTo = async (price: number) => {
    await control.passTime(DAY)
    await control.changeItem({ id, price })
  }
  await open()
  await backend.call(`POST /v1/item/${id}/like`, api.LikeItemResponse, { token })
  await dropTo(3600)
  expect(await cards()).toHaveProperty('1 price drop')
  await open()
  expect(await cards()).not.toHaveProperty('1 price drop')
  await dropTo(3200)
  expect(await cards()).toHaveProperty('1 price drop')
})

test('the orders’ card opens one that waits for its buyer, or else the newest', async () => {
  const { control } = backend
  const buyer = 'jade@example.com'
  const { listLamp, cards } = await hubOf(buyer)
  const buy = async () => control.placeOrder({ buyer, itemIds: [(await listLamp()).id] })
  const [old, recent] = [await buy(), await buy()]
  expect((await cards())['2 orders']).toContain(`/order/${recent.itemId}`)
  for (const step of ['prepare', 'ship', 'deliver'] as const) await control.moveOrder({ id: old.id, step })
  expect((await cards())['2 orders']).toContain(`/order/${old.itemId}`)
})
