import { expect, test } from 'vitest'
import { api, type Fields } from '../../src/schema/api.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()
const { Method } = api.PaymentMethod
const [BEN, CORA] = ['ben@example.com', 'cora@example.com']

async function walletOf(email: string) {
  const { token } = await backend.control.signIn(email)
  const { addresses } = await backend.call('GET /v1/address/deliver', api.DeliverAddressListResponse, { token })
  const { paymentMethods } = await backend.call('GET /v1/payment/methods', api.PaymentMethodResponse, { token })
  return {
    token,
    deliverAddress: addresses.find(({ isDefault }) => isDefault),
    paymentMethod: paymentMethods.find(({ priority }) => priority === 1),
  }
}

/** A sound request of Cora's for a lamp of $60. */
async function purchase() {
  const { token, ...wallet } = await walletOf(CORA)
  const { id } = await backend.control.listItem({ seller: BEN, name: 'Brass lamp', price: 6000 })
  const itemDetail = (await backend.call(`GET /v1/item/${id}`, api.ItemsResponse)).dataSet?.itemDetails[id]
  const taxFor = async (parameters: Fields<api.SalesTaxParameters>) => {
    const itemParameters = { [id]: new api.SalesTaxParameters(parameters) }
    const body = new api.SalesTaxRequest({ itemIds: [id], itemParameters })
    return (await backend.call('POST /v1/sales_tax', api.SalesTaxResponse, { token, body })).salesTaxes[id]
  }
  const salesTax = await taxFor({ shippingClassId: itemDetail?.shippingQuote?.shippingClassId })
  const untaxed = 6000 + (itemDetail?.shippingQuote?.totalFee ?? 0)
  const paymentAmount = untaxed + (salesTax?.amount ?? 0)
  const fields = { item: new api.TransactionItem({ id, price: 6000 }), itemDetail, salesTax, paymentAmount, ...wallet }
  const sending = (changes?: Fields<api.TransactionRequest>) => ({
    token,
    body: new api.TransactionRequest({ ...fields, ...changes }),
  })
  return { id, untaxed, paymentAmount, taxFor, sending }
}

test('a purchase is refused for whatever the buyer made up, and goes through without it', async () => {
  const { id, untaxed, paymentAmount, taxFor, sending } = await purchase()
  const ana = await walletOf('ana@example.com')
  const taxOfLess = await taxFor({ offerPrice: 100 })
  const taxWithoutShipping = await taxFor({})
  const by = (type: api.PaymentMethod.Method, method = '') => new api.PaymentMethod({ type, method })
  const forgeries: Record<string, Fields<api.TransactionRequest>> = {
    'a lower price': { item: new api.TransactionItem({ id, price: 100 }), paymentAmount: paymentAmount - 5900 },
    'no tax': { salesTax: new api.SalesTax({ amount: 0 }), paymentAmount: untaxed },
    'the tax of another price': { salesTax: taxOfLess, paymentAmount: untaxed + (taxOfLess?.amount ?? 0) },
    'a tax without the shipping': {
      salesTax: taxWithoutShipping,
      paymentAmount: untaxed + (taxWithoutShipping?.amount ?? 0),
    },
    'another’s coupon': { coupon: new api.Coupon({ id: 318, returnValue: 1500 }), paymentAmount: paymentAmount - 1500 },
    'credit that isn’t there': { consumeCredit: 1000, paymentAmount: paymentAmount - 1000 },
    'another’s address': { deliverAddress: ana.deliverAddress },
    'an address that has changed': {
      deliverAddress: new api.DeliverAddress({ ...sending().body.deliverAddress, address1: '1 Old Street' }),
    },
    'another’s card': { paymentMethod: ana.paymentMethod },
    'Zip without its order': { paymentMethod: by(Method.QUADPAY, 'quadpay') },
    'Apple Pay without its sheet': { paymentMethod: by(Method.APPLE_PAY) },
    'Apple Pay without the tax': {
      ...{ paymentMethod: by(Method.APPLE_PAY), braintreeNonce: 'sim.applepay' },
      ...{ salesTax: new api.SalesTax(), paymentAmount: untaxed },
    },
    'Pay Later for less': {
      paymentMethod: by(Method.BRAINTREE_PAYPAL_CHECKOUT_FLOW),
      braintreeNonce: 'sim.paylater.1.00',
    },
  }
  const { charged } = await backend.control.wallet(CORA)
  for (const [what, changes] of Object.entries(forgeries)) {
    await expect(backend.refusal('POST /v1/transaction', sending(changes)), what).resolves.toBeDefined()
  }

  await backend.call('POST /v1/transaction', api.TransactionResponse, sending())
  expect((await backend.control.wallet(CORA)).charged).toBe(charged + paymentAmount)
})

test('a bundle offer doesn’t open with fewer items than its price was meant for', async () => {
  const { token } = await backend.control.signIn(CORA)
  const onSale = await backend.control.findItems({ seller: BEN, status: 'ON_SALE' })
  const ids = onSale.filter(({ shippingClassId }) => shippingClassId).map(({ id }) => id)
  const checkoutItemsContent = {
    type: 'CHECKOUT_ITEMS_TYPE_BUNDLE',
    offerPrice: 5000,
    itemGroups: [{ items: ids.slice(0, 2).map((id) => ({ id })) }],
  }
  const sending = { token, body: api.CheckoutOpenRequest.fromObject({ lineItem: { checkoutItemsContent } }) }
  expect((await backend.call('POST /v1/checkout/open', api.CheckoutOpenResponse, sending)).subtotalPrice).toBe(5000)

  await backend.control.changeItem({ id: ids[0] ?? '', status: 'STOP' })
  expect(await backend.refusal('POST /v1/checkout/open', sending)).toMatchObject({
    message: `“${onSale.find(({ id }) => id === ids[0])?.name}” is no longer for sale.`,
  })
})

test.each([
  {
    what: 'a block',
    bar: async () => {
      const { token } = await backend.control.signIn(BEN)
      await backend.call('POST /v1/users/1003/block', api.BlockResponse, { token })
    },
  },
  { what: 'the seller’s suspension', bar: () => backend.control.demand(BEN, 'USER_SUSPENDED') },
])('$what keeps a buyer from the cart, the checkout and the purchase', async ({ bar }) => {
  const { id, sending } = await purchase()
  const token = sending().token
  const cart = api.PostCartEntriesRequest.fromObject({ cartEntries: [{ item: { itemId: id } }] })
  await backend.call('POST /v1/cart/entries', api.PostCartEntriesResponse, { token, body: cart })
  await bar()
  expect((await backend.call('POST /v1/cart/open', api.CartOpenResponse, { token })).cartEntries).toEqual([])
  const { profile } = await backend.call('GET /v1/users/1002?includeMyCartInfo=true', api.UserProfileResponse, {
    token,
  })
  expect(profile?.numberOfItemsInMyCart).toBe(0)
  for (const [signature, body] of [
    ['POST /v1/cart/entries', cart],
    [`GET /v1/order/${id}`],
    ['POST /v1/transaction', sending().body],
  ] as const) {
    expect(await backend.refusal(signature, { token, body }), signature).toMatchObject({
      message: expect.stringMatching(/can’t (sell|buy from)/),
    })
  }

  const { id: other } = await backend.control.listItem({ seller: 'ana@example.com', name: 'Chair', price: 3000 })
  const checkoutItemsContent = { itemGroups: [{ items: [{ id }] }, { items: [{ id: other }] }] }
  const body = api.CheckoutOpenRequest.fromObject({ lineItem: { checkoutItemsContent } })
  const opened = await backend.call('POST /v1/checkout/open', api.CheckoutOpenResponse, { token, body })
  expect([opened.subtotalPrice, opened.banners.length]).toEqual([3000, 1])
})

test('a suspended buyer can look at a checkout, reads why he can’t buy, and isn’t charged for an offer', async () => {
  const { id, sending } = await purchase()
  const { charged } = await backend.control.wallet(CORA)
  const offer = await backend.control.makeOffer({ buyer: CORA, itemIds: [id], price: 5000 })
  await backend.control.demand(CORA, 'USER_SUSPENDED')
  const { token } = sending()
  expect(await backend.refusal('GET /v1/profile', { token })).toMatchObject({ code: 'USER_SUSPENDED' })

  await backend.call(`GET /v1/order/${id}`, api.OrderResponse, { token })
  expect(await backend.refusal('POST /v1/transaction', sending())).toMatchObject({ code: 'USER_SUSPENDED' })
  const ben = await backend.control.signIn(BEN)
  expect(await backend.refusal(`POST /v1/offer/${offer.id}/accept`, ben)).toMatchObject({
    message: 'This buyer can’t buy at the moment.',
  })
  expect((await backend.control.wallet(CORA)).charged).toBe(charged)
})
