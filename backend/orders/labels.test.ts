import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { features } from '../features.ts'
import { createBackend } from '../frame/backend.ts'
import { createItem, getItem } from '../items/items.ts'
import { ANA, BEN } from '../users/sampleUsers.ts'
import { makeLabel, weighParcel } from './labels.ts'
import { getOrder } from './orders.ts'
import { playPurchase } from './playOrder.ts'

test('the label of several items keeps class and amounts; too heavy a parcel costs what the next class costs more', () => {
  const { db } = createBackend(features, ':memory:')
  const postcard = { sellerId: BEN, name: 'Postcard', photos: [], categoryId: 1, zipCode: '94103', price: 1000 }
  const delivery = { shippingClassId: 7, shippingPayerId: api.ShippingPayer.Id.SELLER }
  const items = [1, 2].map(() => getItem(db, createItem(db, { ...postcard, ...delivery })))
  const order = playPurchase(db, ANA, items)
  expect(order).toMatchObject({ shippingClassId: 1, shipping: 0, sellerShipping: 298, earnings: 1452 })

  expect(() => makeLabel(db, order, 2)).toThrow(/can’t be exchanged/)
  makeLabel(db, order)
  expect(getOrder(db, order.id)).toMatchObject({
    state: 'ready',
    shippingClassId: 1,
    sellerShipping: 298,
    earnings: 1452,
  })
  weighParcel(db, getOrder(db, order.id), 16)
  expect(getOrder(db, order.id)).toMatchObject({ adjustment: 250, earnings: 1202 })
})
