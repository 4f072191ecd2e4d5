import { refusalFor } from '../frame/appWideRefusals.ts'
import type { Database } from '../frame/database.ts'
import type { Viewer } from '../frame/routing.ts'
import { changeUser, type Demand, getUser } from './users.ts'

type Activity = 'buying' | 'selling' | 'sending'

export const BARRED_ACTIVITIES: Record<Demand, Activity[]> = {
  USER_SUSPENDED: ['buying', 'selling'],
  USER_AGREEMENT_CONSENT_REQUIRED: ['buying', 'selling', 'sending'],
  CIP_REQUIRED: ['buying'],
  CARD_VERIFICATION_REQUIRED: ['buying'],
}

export function requireGoodStanding(viewer: Viewer, userId: number, activity: Activity) {
  const demand = getUser(viewer.db, userId).demands.find((demand) => BARRED_ACTIVITIES[demand].includes(activity))
  if (demand) throw refusalFor(viewer, demand)
}

export function setDemand(db: Database, userId: number, demand: Demand, isOpen: boolean) {
  const others = getUser(db, userId).demands.filter((other) => other !== demand)
  changeUser(db, userId, { demands: isOpen ? [...others, demand] : others })
}
