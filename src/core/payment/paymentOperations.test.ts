import { expect, test } from 'vitest'
import { startTestApp, type TestApp } from '@/app/testApp'
import { findDefaultAddress } from '@/core/address/addressSelectors'
import { refusalOf } from '@/core/api/apiError'
import { getDeliverAddresses } from '@/core/api/endpoints/address'
import {
  deletePaymentMethod,
  getPaymentMethods,
  setDefaultPaymentMethod,
  startCardVerification,
  updateCardVerification,
} from '@/core/api/endpoints/payment'
import { standInControl } from '@/platform/stand-in/control'
import { api } from '@/schema/api'
import { addPaymentCard } from './paymentOperations'
import { makeSelectDefaultPaymentMethod } from './paymentSelectors'

const ANA = 'ana@example.com'
const CARD = { number: '6011000990139424', expiration: { month: '03', year: '2044' }, cvv: '737' }

const defaultOf = (app: TestApp) => makeSelectDefaultPaymentMethod()(app.getState()) ?? new api.PaymentMethod()

async function startWithMethods() {
  const app = await startTestApp({ signedInAs: ANA })
  await Promise.all([app.dispatch(getDeliverAddresses()), app.dispatch(getPaymentMethods())])
  const addressId = findDefaultAddress(app.getState().entity.deliverAddresses)?.id ?? 0
  const add = (changes = {}) => app.dispatch(addPaymentCard({ type: 'default', ...CARD, addressId, ...changes }))
  return { app, add }
}

test('a new card becomes the default, also without the fraud check, and its number stays on the phone', async () => {
  const { app, add } = await startWithMethods()
  standInControl.set('kount.getSessionId', 'refuse')
  await add().unwrap()

  expect(defaultOf(app)).toMatchObject({
    cardName: 'discover',
    cardExpire: '4403',
    cardNo: expect.stringMatching(/\*9424$/),
  })
  expect(JSON.stringify(app.logs())).toContain('Empty KountSessionId was returned')
  const seen = JSON.stringify([await app.control.requests(), standInControl.records(), app.getState().payment])
  expect(seen).not.toContain(CARD.number.slice(0, 12))
})

test.each([
  ['a wrong security code', { cvv: '000' }, undefined],
  ['a brand that isn’t taken', { number: '3530111333300000' }, undefined],
  ['an unknown billing address', { addressId: 999 }, undefined],
  ['a failed tokenisation', {}, 'braintree.tokenizeCard'],
  ['a failed encryption', {}, 'adyen.encrypt'],
] as const)('%s adds nothing', async (_, changes, failingCall) => {
  const { app, add } = await startWithMethods()
  const before = app.getState().entity.paymentMethods
  if (failingCall) standInControl.set(failingCall, 'fail')

  expect((await add(changes)).meta.requestStatus).toBe('rejected')
  await app.dispatch(getPaymentMethods())
  expect(app.getState().entity.paymentMethods).toEqual(before)
  expect(app.getState().payment.isLoading).toBe(false)
})

test('a verification ends after three wrong tries, and starting it again mails the same amounts and gives no new tries', async () => {
  const { app } = await startWithMethods()
  const { cardSequenceNo } = defaultOf(app)
  const data = new api.UpdateCardVerificationRequest({ amount_1: 100, amount_2: 100 })
  const exceptions = []
  for (let count = 0; count < 3; count++) {
    await app.dispatch(startCardVerification({ cardSequenceNo }))
    exceptions.push(refusalOf(await app.dispatch(updateCardVerification({ cardSequenceNo, data })))?.exception)
  }
  expect(exceptions.map((name) => /InvalidAmount|ExceedTrials/.exec(name ?? '')?.[0])).toEqual([
    'InvalidAmount',
    'InvalidAmount',
    'ExceedTrials',
  ])
  const mails = await app.control.outbox(ANA)
  expect([mails.length, new Set(mails.map(({ code }) => code)).size]).toEqual([3, 1])
})

test('nobody chooses, deletes or verifies another user’s card', async () => {
  const { app } = await startWithMethods()
  const card = defaultOf(app)
  await app.signIn('cora@example.com')
  for (const operation of [setDefaultPaymentMethod, deletePaymentMethod, startCardVerification]) {
    expect(refusalOf(await app.dispatch(operation(card)))?.code).toBe(api.Error.Code.NOT_FOUND)
  }
})
