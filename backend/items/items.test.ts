import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { features } from '../features.ts'
import { createBackend } from '../frame/backend.ts'
import { DAY, letTimePass } from '../frame/time.ts'
import { descriptionOf } from '../offers/offers.ts'
import { withBackend } from '../testing.ts'
import { BEN } from '../users/sampleUsers.ts'
import { changeItem, createItem, getItem } from './items.ts'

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

type Step = [daysLater: number, price: number, originalPrice: number | null, isNewDrop: boolean]

test('until 30 days after the latest raise, only what is cheaper than before any of them is a drop', () => {
  const { db } = createBackend(features, ':memory:')
  const id = createItem(db, { sellerId: BEN, name: 'Mug', photos: [], categoryId: 1, price: 1000, zipCode: '94103' })
  function change([days, price]: Step) {
    letTimePass(db, days * DAY)
    const { priceDropped: lastDrop } = getItem(db, id)
    changeItem(db, getItem(db, id), { price })
    const { originalPrice, priceDropped } = getItem(db, id)
    return [originalPrice, (priceDropped ?? 0) > (lastDrop ?? 0)]
  }
  const steps: Step[] = [
    [0, 500_000, null, false],
    [20, 600_000, null, false],
    [20, 1000, null, false],
    [0, 900, 1000, true],
    [2, 950, 1000, false],
    [2, 900, 1000, false],
    [2, 899, 1000, true],
    [0, 2000, null, false],
    [31, 1500, 2000, true],
  ]
  const listing = descriptionOf(db, [id])
  expect(steps.map(change)).toEqual(steps.map(([, , ...outcome]) => outcome))
  // A new price alone must not end the offers that are open.
  expect(descriptionOf(db, [id])).toBe(listing)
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
