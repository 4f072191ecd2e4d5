/*
 * Serves the wallet over HTTP: sales balance and history, credit, coupons and promo codes. The
 * feature bundles its tables, sample rows and routes, with `expireCredits` as its due work. The
 * GET routes read for a `userId` that may be undefined, while redeeming a code insists on a user,
 * grants the coupon and then reads it back through `couponsOf`.
 */
import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput } from '../frame/refusal.ts'
import { type Feature, route, routeWithBody, type Viewer } from '../frame/routing.ts'
import { DAY, now } from '../frame/time.ts'
import { getOrder, listingOf } from '../orders/orders.ts'
import { ANA } from '../users/sampleUsers.ts'
import { CREDIT_TABLES, creditHistoryOf, creditOf, expireCredits, nextExpiryOf } from './credits.ts'
import { LEDGER_TABLES, type LedgerRow, ledgerOf } from './ledger.ts'
import { balanceOf, couponsOf, grantCoupon, ITEM_COUPON_ID, toCoupon, WELCOME_COUPON_ID } from './wallet.ts'

/**
 * Values are in cents, so 1000 is the $10 of the description. The text isn't derived from the
 * value: change both together. Flags left out here take the table's default of 0.
 */
const COUPONS = [
  { id: WELCOME_COUPON_ID, name: 'Welcome to Vendaro', description: '$10 off one purchase', value: 1000 },
  { id: 315, name: 'Weekend treat', description: '$5 off any item', value: 500 },
  { id: 316, name: 'Shipping on us', description: '$4 off shipping', value: 400, isForShipping: true },
  {
    id: 317,
    name: 'Shop nearby',
    description: '$6 off local delivery',
    value: 600,
    isForShipping: true,
    isLocalOnly: true,
  },
  { id: 318, name: 'Thank you', description: '$15 off any item', value: 1500 },
  { id: ITEM_COUPON_ID, name: 'Shipping deal', description: '$3 off shipping', value: 300, isForShipping: true },
  { id: 321, name: 'Twenty for you', description: '$20 off any item', value: 2000 },
  {
    id: 322,
    name: 'From next door',
    description: '$8 off local delivery',
    value: 800,
    isForShipping: true,
    isLocalOnly: true,
  },
]

/**
 * Keys must be in upper case, because a typed code is upper-cased before the lookup. The values
 * are ids from `COUPONS`.
 */
const PROMO_CODES = new Map([
  ['TAKE20', 321],
  ['NEXTDOOR', 322],
])
const PROMO_LIFETIME = 14 * DAY

function seedWallets(db: Database) {
  for (const coupon of COUPONS) db.insert('coupons', coupon)
  // The index spreads the expiry dates: 3, 12, 21 and 30 days from now for 315 to 318.
  for (const [index, couponId] of [315, 316, 317, 318].entries()) {
    db.insert('held_coupons', {
      userId: ANA,
      couponId,
      created: now() - 2 * DAY,
      expire: now() + (3 + index * 9) * DAY,
    })
  }
}

/**
 * `photoURL` stays undefined for an item without photos.
 */
function itemOfOrder({ db, url }: Viewer, orderId: number) {
  const { id, name, price, photos } = listingOf(db, getOrder(db, orderId).itemId)
  return new api.SalesHistory.ItemDetails({ id, name, price, photoURL: photos[0] && url(photos[0]) })
}

/**
 * Only an entry that belongs to an order gets item details, and each of those costs a lookup of
 * the order and of its listing.
 */
const toSalesHistory = (viewer: Viewer, { title, created, amount, kind, orderId }: LedgerRow) =>
  new api.SalesHistory({
    title,
    created,
    amount,
    kind,
    itemDetails: orderId ? itemOfOrder(viewer, orderId) : undefined,
  })

export const walletFeature: Feature = {
  tables: `${LEDGER_TABLES}${CREDIT_TABLES}
    CREATE TABLE coupons (
      id INTEGER PRIMARY KEY, name TEXT NOT NULL, description TEXT NOT NULL, value INTEGER NOT NULL,
      isForShipping BOOLEAN NOT NULL DEFAULT 0, isLocalOnly BOOLEAN NOT NULL DEFAULT 0
    );
    CREATE TABLE held_coupons (
      userId INTEGER NOT NULL, couponId INTEGER NOT NULL, isSpent BOOLEAN NOT NULL DEFAULT 0,
      created TIME NOT NULL, expire TIME NOT NULL, PRIMARY KEY (userId, couponId)
    );`,
  seed: seedWallets,
  due: expireCredits,

  routes: [
    route('GET /v1/user/sales', api.GetUserSalesResponse, ({ db, userId }) => ({
      currentSales: balanceOf(db, userId),
      isBalanceUsable: userId !== undefined,
    })),

    route('GET /v1/user/sales/history', api.GetUserSalesHistoryResponse, (call) => ({
      histories: ledgerOf(call.db, call.userId).map((entry) => toSalesHistory(call, entry)),
    })),

    route('GET /v1/credit', api.GetCreditResponse, ({ db, userId }) => {
      // When `nextExpiryOf` finds nothing, both expiry fields are left undefined and only the
      // total is sent.
      const next = nextExpiryOf(db, userId)
      return {
        currentTotal: creditOf(db, userId),
        nextExpirationAmount: next?.amount,
        nextExpirationDate: next?.expire,
      }
    }),

    route('GET /v1/credit/history', api.GetCreditsHistoryResponse, ({ db, userId }) => ({
      creditHistories: creditHistoryOf(db, userId).map(
        ({ amount, created, message }) => new api.CreditHistory({ amount, created, message }),
      ),
    })),

    route('GET /v1/coupon', api.CouponResponse, ({ db, userId }) => ({ coupons: couponsOf(db, userId).map(toCoupon) })),

    routeWithBody(
      'POST /v1/promotion/redeem',
      api.RedeemPromotionRequest,
      api.RedeemPromotionResponse,
      ({ db, requireUser }, { promoCode }) => {
        const userId = requireUser()
        // " take20 " becomes "TAKE20" and finds coupon 321.
        const couponId = PROMO_CODES.get(promoCode.trim().toUpperCase())
        if (!couponId) throw badInput('We don’t know this code. Check it and try again.')
        // The primary key over user and coupon makes a second insert do nothing, so a code works
        // once per user, even after its coupon has been spent or has expired.
        if (!grantCoupon(db, userId, couponId, PROMO_LIFETIME)) throw badInput('You have already used this code.')
        // Read back from the tables, because the reply needs the held coupon's dates as well as
        // the coupon's own columns.
        const granted = couponsOf(db, userId).filter(({ id }) => id === couponId)
        const incentives = granted.map((coupon) => new api.Promotion.Incentive({ coupon: toCoupon(coupon) }))
        return { redeemedPromotion: new api.Promotion({ incentives }) }
      },
    ),
  ],
}
