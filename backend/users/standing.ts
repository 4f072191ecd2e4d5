import { refusalFor } from '../frame/appWideRefusals.ts'
import type { Database } from '../frame/database.ts'
import type { Viewer } from '../frame/routing.ts'
import { changeUser, type Demand, getUser } from './users.ts'

type Activity = 'buying' | 'selling' | 'sending' | 'payouts'

export const BARRED_ACTIVITIES: Record<Demand, Activity[]> = {
  USER_SUSPENDED: ['buying', 'selling', 'payouts'],
  USER_AGREEMENT_CONSENT_REQUIRED: ['buying', 'selling', 'sending'],
  CIP_REQUIRED: ['buying', 'payouts'],
  CARD_VERIFICATION_REQUIRED: ['buying'],
}

export const demandAgainst = (db: Database, userId: number, activity: Activity) =>
  getUser(db, userId).demands.find((demand) => BARRED_ACTIVITIES[demand].includes(activity))

export function requireGoodStanding(viewer: Viewer, userId: number, activity: Activity) {
  const demand = demandAgainst(viewer.db, userId, activity)
  if (demand) throw refusalFor(viewer, demand)
}

export function setDemand(db: Database, userId: number, demand: Demand, isOpen: boolean) {
  const others = getUser(db, userId).demands.filter((other) => other !== demand)
  changeUser(db, userId, { demands: isOpen ? [...others, demand] : others })
}
