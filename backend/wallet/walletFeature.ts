import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { type Feature, route } from '../frame/routing.ts'
import { DAY, now } from '../frame/time.ts'
import { ANA } from '../users/sampleUsers.ts'
import { CREDIT_TABLES, creditOf, expireCredits, grantsOf } from './credits.ts'
import { LEDGER_TABLES } from './ledger.ts'
import { balanceOf, couponsOf, ITEM_COUPON_ID, toCoupon, WELCOME_COUPON_ID } from './wallet.ts'

const COUPONS = [
  { id: WELCOME_COUPON_ID, name: 'Welcome to Vendaro', description: '$10 off your first purchase', value: 1000 },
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
]

function seedWallets(db: Database) {
  for (const coupon of COUPONS) db.insert('coupons', coupon)
  for (const [index, couponId] of [315, 316, 317, 318].entries()) {
    db.insert('held_coupons', {
      userId: ANA,
      couponId,
      created: now() - 2 * DAY,
      expire: now() + (3 + index * 9) * DAY,
    })
  }
}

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

    route('GET /v1/credit', api.GetCreditResponse, ({ db, userId }) => {
      const [next] = grantsOf(db, userId)
      return {
        currentTotal: creditOf(db, userId),
        nextExpirationAmount: next?.remaining,
        nextExpirationDate: next?.expire,
      }
    }),

    route('GET /v1/coupon', api.CouponResponse, ({ db, userId }) => ({ coupons: couponsOf(db, userId).map(toCoupon) })),
  ],
}
