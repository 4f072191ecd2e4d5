/*
 * Decides who may trade, from the demands on a user's row and the blocks between two people.
 * `requireGoodStanding` checks one person against the table of barred activities, while the checks
 * on a pair look only at blocks and suspensions. The `require` functions throw a refusal and
 * return nothing.
 */
import { refusalFor } from '../frame/appWideRefusals.ts'
import type { Database } from '../frame/database.ts'
import { notYours } from '../frame/refusal.ts'
import type { Viewer } from '../frame/routing.ts'
import { isBlockedBetween, requireNoBlock } from './blocks.ts'
import { changeUser, type Demand, getUser } from './users.ts'

type Activity = 'buying' | 'selling' | 'sending' | 'payouts'

/**
 * Activities that aren't listed stay open: by this table, `CIP_REQUIRED` stops buying and payouts,
 * but not selling or sending.
 */
export const BARRED_ACTIVITIES: Record<Demand, Activity[]> = {
  USER_SUSPENDED: ['buying', 'selling', 'payouts'],
  USER_AGREEMENT_CONSENT_REQUIRED: ['buying', 'selling', 'sending'],
  CIP_REQUIRED: ['buying', 'payouts'],
  CARD_VERIFICATION_REQUIRED: ['buying'],
}

export function requireGoodStanding(viewer: Viewer, userId: number, activity: Activity) {
  // With several demands, the first in stored order that bars the activity decides the refusal.
  const demand = getUser(viewer.db, userId).demands.find((demand) => BARRED_ACTIVITIES[demand].includes(activity))
  if (demand) throw refusalFor(viewer, demand)
}

export function setDemand(db: Database, userId: number, demand: Demand, isOpen: boolean) {
  // Taking the demand out first keeps it from being listed twice when it is opened again; it then
  // moves to the end.
  const others = getUser(db, userId).demands.filter((other) => other !== demand)
  changeUser(db, userId, { demands: isOpen ? [...others, demand] : others })
}

const isSuspended = (db: Database, userId: number) => getUser(db, userId).demands.includes('USER_SUSPENDED')

export const mayBuyFrom = (db: Database, buyerId: number, sellerId: number) =>
  !isBlockedBetween(db, buyerId, sellerId) && !isSuspended(db, sellerId)

/** Before a purchase is prepared. Suspended buyers learn of it when they buy, from `requireGoodStanding`. */
export function requireMayBuyFrom(db: Database, buyerId: number | undefined, sellerId: number) {
  requireNoBlock(db, buyerId, sellerId)
  if (isSuspended(db, sellerId)) throw notYours('This seller can’t sell at the moment.')
}

/** Before an offer or a purchase, whoever of the two asks for it. Their own standing is checked first. */
export function requireMayTrade(db: Database, buyerId: number, sellerId: number) {
  // The order decides the message: a block comes first, then the seller's suspension, then the
  // buyer's.
  requireMayBuyFrom(db, buyerId, sellerId)
  if (isSuspended(db, buyerId)) throw notYours('This buyer can’t buy at the moment.')
}
