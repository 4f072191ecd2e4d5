/*
 * Checks how the shipping of a cart is split between buyer and seller, by running `shippingOf` and
 * `quote` on the real shipping classes. A table covers typical carts, and a search through all
 * pairs and triples makes sure that a shared parcel never costs either side more.
 */
import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { SHIPPING_CLASSES } from '../master/shipping.ts'
import { quote, shippingOf, sumOf } from './money.ts'

const { BUYER, SELLER } = api.ShippingPayer.Id
/**
 * Ids from RATES, so the expected amounts change with the fees there.
 */
const [LETTER, CUP, BICYCLE] = [7, 2, 6]

/**
 * Without a package weight, an item counts as the middle of its class's range: a cup as 13 ounces.
 */
const item = (shippingClassId: number, shippingPayerId = BUYER) => ({
  ...{ shippingClassId, shippingPayerId },
  ...{ localPartnerId: null, packageOunces: null },
})

// Two cups weigh 26 ounces, and the cheapest standard class for that costs 899, less than 2 × 749.
// Two letters would need a label for 499, but the buyer pays no more than 2 × 149.
test.each([
  ['a bicycle that ships free, and a cup', [item(BICYCLE, SELLER), item(CUP)], { shipping: 749, sellerShipping: 2750 }],
  ['two letters', [item(LETTER), item(LETTER)], { shipping: 298, sellerShipping: 0 }],
  ['two cups in one box', [item(CUP), item(CUP)], { shipping: 899, sellerShipping: 0 }],
  ['a letter, and one that ships free', [item(LETTER), item(LETTER, SELLER)], { shipping: 149, sellerShipping: 149 }],
  ['a cup alone', [item(CUP)], { shipping: 749, sellerShipping: 0 }],
])('%s: each side pays its share', (_, items, expected) => {
  expect(quote({ price: 10_000, delivery: shippingOf(items) })).toMatchObject(expected)
})

test('no cart costs buyer or seller more than its items apart', () => {
  // High enough that no shipping share pushes the earnings to 0, where a loss would be cut off.
  const price = 8000
  const items = SHIPPING_CLASSES.flatMap(({ id }) => [item(id, BUYER), item(id, SELLER)])
  // The slice starts at the item itself, so carts with the same item twice are included.
  const pairs = items.flatMap((first, index) => items.slice(index).map((second) => [first, second]))
  const carts = [...pairs, ...pairs.flatMap((pair) => items.map((third) => [...pair, third]))]
  const dearer = carts.filter((cart) => {
    const together = quote({ price: price * cart.length, delivery: shippingOf(cart) })
    const apart = cart.map((one) => quote({ price, delivery: shippingOf([one]) }))
    return (
      together.total > sumOf(apart, ({ total }) => total) ||
      together.earnings < sumOf(apart, ({ earnings }) => earnings)
    )
  })
  // Comparing with an empty list shows the failing carts, not just their number.
  expect(dearer).toEqual([])
})
