import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput, changedMeanwhile, notFound } from '../frame/refusal.ts'
import { control, type Feature, route, routeWithBody } from '../frame/routing.ts'
import { backdated, DAY, now } from '../frame/time.ts'
import { art } from '../pictures/addresses.ts'
import { BEN } from '../users/sampleUsers.ts'
import { requireGoodStanding } from '../users/standing.ts'
import { getUser, getUserByEmail } from '../users/users.ts'
import { formatPrice } from '../wallet/wallet.ts'
import {
  ACCOUNT_REPLACED,
  BANK_ACCOUNT_TABLE,
  bankAccountOf,
  bankAccountRoutes,
  saveBankAccount,
} from './bankAccounts.ts'
import {
  defaultPayoutCardOf,
  PAYOUT_CARD_TABLE,
  payoutCardRoutes,
  payoutCardsOf,
  savePayoutCard,
} from './payoutCards.ts'
import { toTransferHistory } from './transferMessages.ts'
import {
  advanceDeposits,
  DEPOSIT_DURATION,
  INSTANT_PAY,
  isUndoing,
  paidInstantlyToday,
  payByDeposit,
  payInstantly,
  TRANSFER_TABLE,
  type TransferRow,
  transfersOf,
  type Undoing,
  undoTransfer,
} from './transfers.ts'

export type PayoutVerdict = Exclude<Undoing, 'withdrawn'>

const PAYOUTS_ARTICLE = 93
const ARRIVAL_DAY = new Intl.DateTimeFormat('en-US', { weekday: 'long', month: 'short', day: 'numeric' })

function seedPayouts(db: Database) {
  saveBankAccount(db, BEN, { holdersName: 'Ben Okafor', routingNumber: '123456780', accountNumber: '000123456789' })
  savePayoutCard(db, BEN, { brand: 'visa', lastFour: '5556', expiry: `${(new Date().getFullYear() + 3) % 100}08` })
  backdated(now() - 26 * DAY, () => payInstantly(db, BEN, 4000))
  backdated(now() - 8 * DAY, () => payByDeposit(db, BEN, 15_000))
}

const historyOf = (db: Database, userId: number | undefined) => ({
  transferHistories: transfersOf(db, userId).map(toTransferHistory),
})

const transferRoutes = [
  route('POST /v1/transfer/init', api.PostTransferInitResponse, ({ db, url, requireUser }) => {
    const { id, isIdentityVerified, demands } = getUser(db, requireUser())
    // Whoever must only confirm their identity is led there by the payout's refusal.
    const isBarred = demands.includes('USER_SUSPENDED')
    const bar = new api.TransferAclDetails({
      subject: 'Transfers are paused',
      displayMessage: 'We’re reviewing your account. Your balance is safe in the meantime.',
      categoryId: PAYOUTS_ARTICLE,
      isArticle: true,
      helpCenterIcon: url(art('account-suspended')),
    })
    return {
      isInstantPayEnabled: !isBarred,
      isDirectDepositEnabled: !isBarred,
      aclDetails: isBarred ? bar : undefined,
      instantPayEligibility: new api.InstantPayEligibility({
        isPrecheckVerified: isIdentityVerified,
        hasCards: payoutCardsOf(db, id).length > 0,
        maxPayoutAmount: INSTANT_PAY.dailyLimit,
        consumedPayoutAmount: paidInstantlyToday(db, id),
      }),
    }
  }),

  route('GET /v1/transfer/histories', api.GetTransferHistoriesResponse, ({ db, userId }) => historyOf(db, userId)),

  routeWithBody('POST /v1/bills/request', api.BillsRequest, api.BillsResponse, (call, request) => {
    const userId = call.requireUser()
    requireGoodStanding(call, userId, 'payouts')
    const saved = bankAccountOf(call.db, userId)
    if (saved && (saved.accountNumber !== request.accountNumber || saved.routingNumber !== request.branchId)) {
      throw changedMeanwhile(ACCOUNT_REPLACED)
    }
    const { arriving, lastFour } = payByDeposit(call.db, userId, request.amountClaimed)
    const date = `Expected by ${ARRIVAL_DAY.format((now() + DEPOSIT_DURATION) * 1000)}`
    const message = `We’re sending ${formatPrice(arriving)} to your account ending in ${lastFour}.`
    return { transfer: new api.BillsTransfer({ date, message }) }
  }),

  routeWithBody(
    'POST /v1/transfer/cancel/direct_deposit',
    api.PostTransferCancelDirectDepositRequest,
    api.PostTransferCancelDirectDepositResponse,
    ({ db, requireUser }, request) => {
      const userId = requireUser()
      const transfer = transfersOf(db, userId).find(({ id }) => String(id) === request.id)
      if (!transfer) throw notFound('This transfer doesn’t exist.')
      if (transfer.state !== 'pending' && !isUndoing(transfer.state)) {
        throw changedMeanwhile('This transfer has already gone to your bank and can’t be canceled.')
      }
      undoTransfer(db, transfer, 'withdrawn')
      return historyOf(db, userId)
    },
  ),

  route('GET /v1/instant_pay/fee', api.InstantPayFeeResponse, () => ({
    fee: INSTANT_PAY.fee,
    minPayout: INSTANT_PAY.minimum,
  })),

  routeWithBody('POST /v1/instant_pay/transfer', api.PostInstantPayTransferRequest, api.Empty, (call, request) => {
    const userId = call.requireUser()
    requireGoodStanding(call, userId, 'payouts')
    const { id } = defaultPayoutCardOf(call.db, userId) ?? {}
    call.requireShown({ id }, 'Your debit card has changed. Please check the new one.')
    payInstantly(call.db, userId, request.requestedAmount)
    return {}
  }),
]

export const payoutsFeature: Feature = {
  tables: BANK_ACCOUNT_TABLE + PAYOUT_CARD_TABLE + TRANSFER_TABLE,
  seed: seedPayouts,
  due: advanceDeposits,
  routes: [...bankAccountRoutes, ...payoutCardRoutes, ...transferRoutes],
  controls: [
    control('POST /dev/payouts', ({ db }, { email }: { email: string }) =>
      transfersOf(db, getUserByEmail(db, email).id),
    ),

    control('POST /dev/payouts/verdict', ({ db }, { id, verdict }: { id: number; verdict: PayoutVerdict }) => {
      const transfer = db.get<TransferRow>('SELECT * FROM transfers WHERE id = ?', id)
      if (!transfer || !isUndoing(verdict)) throw badInput(`There is no transfer ${id} or no verdict "${verdict}".`)
      undoTransfer(db, transfer, verdict)
    }),
  ],
}
