import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { DAY } from '../frame/time.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()

async function load(id: string) {
  const { dataSet } = await backend.call(`GET /v1/item/${id}`, api.ItemsResponse)
  return { item: dataSet?.items[id], checksum: dataSet?.itemDetails[id]?.checksum }
}

test('a lower price shows as a drop from the first price, and each change makes a new checksum', async () => {
  const { id } = await backend.control.listItem({ seller: 'ben@example.com', name: 'Red boots', price: 5000 })
  const states = [await load(id)]
  for (const price of [4500, 4000, 5000]) {
    await backend.control.changeItem({ id, price })
    states.push(await load(id))
  }
  expect(states.map(({ item }) => item?.itemDecorationRectangle?.text)).toEqual([
    undefined,
    '10% off',
    '20% off',
    undefined,
  ])
  expect(new Set(states.map(({ checksum }) => checksum)).size).toBe(4)
})

test('for 30 days a raised price is no former price, and a cut after it is no new drop', async () => {
  const { control } = backend
  const { id } = await control.listItem({ seller: 'ben@example.com', name: 'Mug', price: 1000 })
  const change = async (price: number) => {
    const { originalPrice, priceDropped } = await control.changeItem({ id, price })
    return [originalPrice, priceDropped]
  }
  await change(500_000)
  expect(await change(900)).toEqual([null, null])

  await change(2000)
  await control.passTime(31 * DAY)
  const [, dropped] = await change(1500)
  expect(dropped).toBeTruthy()
  await control.passTime(2 * DAY)
  await change(1501)
  const [original, droppedAfterRaise] = await change(1500)
  expect(original).toBe(2000)
  expect(droppedAfterRaise).toBeLessThan(dropped ?? 0)
})

test('several items come in the asked order, without unknown and deleted ones', async () => {
  const [a = '', b = '', deleted = ''] = (await backend.control.findItems()).map(({ id }) => id)
  await backend.control.changeItem({ id: deleted, status: 'CANCEL' })
  const { itemIds } = await backend.call(`GET /v1/items?ids=${[b, 'm1', deleted, a, b]}`, api.ItemsResponse)
  expect(itemIds).toEqual([b, a])
})

test('sample items name only what the master data and their own answer hold', async () => {
  const { masterSet } = await backend.call('GET /v1/master', api.MasterResponse)
  const ids = (await backend.control.findItems()).map(({ id }) => id)
  const { dataSet } = await backend.call(`GET /v1/items?ids=${ids}`, api.ItemsResponse)
  const knows = (list: { id: number }[] = [], id = -1) => id === 0 || list.some((entry) => entry.id === id)

  const isWhole = (id: string) => {
    const [item, detail] = [dataSet?.items[id], dataSet?.itemDetails[id]]
    return (
      knows(masterSet?.itemCategories, item?.categoryId) &&
      knows(masterSet?.itemBrands, detail?.brandId) &&
      knows(masterSet?.itemSizes, detail?.sizeId) &&
      knows(masterSet?.itemColors, detail?.colorId) &&
      dataSet?.userProfiles[item?.sellerId ?? ''] &&
      detail?.offerableShippingTypes.length &&
      detail.localDeliveryItemInfoObjects.every(({ partnerId }) => dataSet.localDeliveryPartners[partnerId])
    )
  }
  expect(ids.filter(isWhole)).toEqual(ids)
})
