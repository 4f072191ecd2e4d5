import { expect, test } from 'vitest'
import { api, type Message, type MessageClass } from '../../src/schema/api.ts'
import { DAY, MINUTE } from '../frame/time.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()
const BEN = 'ben@example.com'
const BENS_ACCOUNT = { holdersName: 'Ben Okafor', routingNumber: '123456780', accountNumber: '000123456789' }

type Call = [signature: string, body?: Message]

const deposit = (amountClaimed: number, accountNumber = BENS_ACCOUNT.accountNumber): Call => [
  'POST /v1/bills/request',
  new api.BillsRequest({ amountClaimed, paymentFee: 200, accountNumber, branchId: BENS_ACCOUNT.routingNumber }),
]
const instant = (requestedAmount: number): Call => [
  'POST /v1/instant_pay/transfer',
  new api.PostInstantPayTransferRequest({ requestedAmount }),
]
const cancel = (id?: number): Call => [
  'POST /v1/transfer/cancel/direct_deposit',
  new api.PostTransferCancelDirectDepositRequest({ id: String(id) }),
]
const save = (changes: object): Call => [
  'POST /v1/bank_account',
  new api.SaveBankAccountRequest({ ...BENS_ACCOUNT, ...changes }),
]
const redeem = (promoCode: string): Call => ['POST /v1/promotion/redeem', new api.RedeemPromotionRequest({ promoCode })]

async function signIn(email: string) {
  const { token } = await backend.control.signIn(email)
  const ask = <Answer extends Message>([signature, body]: Call, answerClass: MessageClass<Answer>) =>
    backend.call(signature, answerClass, { token, body })
  return {
    ask,
    send: (call: Call) => ask(call, api.Empty),
    refusal: ([signature, body]: Call) => backend.refusal(signature, { token, body }),
    balance: async () => (await backend.control.wallet(email)).balance,
    latest: async () => (await backend.control.payouts(email))[0],
  }
}

test('what is wrong is refused in words, and no money moves', async () => {
  const [ben, ana] = [await signIn(BEN), await signIn('ana@example.com')]
  const before = await ben.balance()
  const cases: [typeof ben, Call, RegExp][] = [
    [ben, deposit(before + 1), /balance is too low/],
    [ben, deposit(200), /more than \$2\.00/],
    [ben, deposit(-500), /more than \$2\.00/],
    [ben, deposit(1500, '99999999'), /bank account has changed/],
    [ben, instant(499), /starts at \$5\.00/],
    [ben, instant(100_001), /up to \$1,000\.00/],
    [ben, save({ accountNumber: '********6789' }), /4 to 17 digits/],
    [ben, save({ routingNumber: '123456789' }), /routing number/],
    [ben, save({ holdersName: ' ' }), /holder/],
    [ben, redeem('__proto__'), /don’t know this code/],
    [ana, deposit(1500), /Add a bank account/],
    [ana, instant(1500), /Verify your identity/],
    [ana, cancel((await ben.latest())?.id), /doesn’t exist/],
  ]
  for (const [user, call, message] of cases) {
    expect(await user.refusal(call)).toMatchObject({ message: expect.stringMatching(message) })
  }

  expect(await ben.balance()).toBe(before)
  expect(await backend.control.payouts(BEN)).toHaveLength(2)
})

test('who must identify himself learns it from the payout, and who is suspended before it', async () => {
  const chen = await signIn('check@example.com')
  const terms = () => chen.ask(['POST /v1/transfer/init'], api.PostTransferInitResponse)
  expect(await terms()).toMatchObject({ isInstantPayEnabled: true, isDirectDepositEnabled: true, aclDetails: null })
  expect(await chen.refusal(deposit(1500))).toMatchObject({ code: 'CIP_REQUIRED' })
  await backend.control.demand('check@example.com', 'USER_SUSPENDED')
  await chen.refusal(['POST /v1/transfer/init'])
  expect(await terms()).toMatchObject({
    isInstantPayEnabled: false,
    isDirectDepositEnabled: false,
    aclDetails: { subject: 'Transfers are paused' },
  })
})

test('the same amount is paid again only after a minute, and instant pay counts against its day', async () => {
  const ben = await signIn(BEN)
  const consumed = async () =>
    (await ben.ask(['POST /v1/transfer/init'], api.PostTransferInitResponse)).instantPayEligibility
      ?.consumedPayoutAmount

  await ben.send(instant(500))
  expect(await ben.refusal(instant(500))).toMatchObject({ message: expect.stringMatching(/a moment ago/) })
  await backend.control.passTime(MINUTE + 1)
  await ben.send(instant(500))
  expect(await consumed()).toBe(1000)
  expect(await ben.refusal(instant(99_001))).toMatchObject({ message: expect.stringMatching(/up to \$990\.00/) })
  await backend.control.passTime(DAY)
  expect(await consumed()).toBe(0)
  await backend.control.checkBooks()
})

test('an undone payout gives amount and fee back once; a deposit on its way can’t be cancelled', async () => {
  const ben = await signIn(BEN)
  const before = await ben.balance()

  await ben.send(deposit(999))
  const first = await ben.latest()
  expect([first?.fee, await ben.balance()]).toEqual([200, before - 999])
  await ben.send(cancel(first?.id))
  await ben.send(cancel(first?.id))
  await backend.control.decideOnPayout(first?.id ?? 0, 'stopped')
  expect(await ben.balance()).toBe(before)

  await ben.send(deposit(1000))
  await backend.control.passTime(DAY)
  const second = await ben.latest()
  expect(second).toMatchObject({ state: 'processing', fee: 0 })
  expect(await ben.refusal(cancel(second?.id))).toMatchObject({ status: 409 })
  await backend.control.checkBooks()
})

test('an account is closed only after its deposit has arrived, and its bank numbers go with it', async () => {
  const { control } = backend
  const seller = await signIn('new@example.com')
  const { id } = await control.listItem({ seller: 'new@example.com', name: 'Red boots', price: 4000 })
  await control.placeOrder({ buyer: 'ana@example.com', itemIds: [id], state: 'completed' })
  await seller.send(save({}))
  await seller.send(deposit(await seller.balance()))
  const close: Call = ['POST /v1/me/delete', new api.DeleteAccountRequest()]

  expect(await seller.refusal(close)).toMatchObject({ message: expect.stringMatching(/direct deposit has arrived/) })
  await control.passTime(2 * DAY)
  await seller.send(close)
  expect(await control.payouts('deleted 1004')).toMatchObject([{ state: 'done', account: null }])
})
