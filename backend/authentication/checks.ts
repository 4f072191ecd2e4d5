import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput } from '../frame/refusal.ts'
import type { Viewer } from '../frame/routing.ts'
import { setItemStatus } from '../items/itemStatus.ts'
import { getItem, type ItemRow } from '../items/items.ts'
import { findAuthentication, isCheckMandatory, isCheckOffered, isHeldForCheck, toCriteria } from './criteria.ts'

const { WAIT_INFO, APPROVED } = api.AuthenticItemStatus.Status

/** The seller has submitted, and the verdict is still to come. */
export const isInCheck = ({ authenticationStatus: status }: ItemRow) =>
  status !== null && status !== WAIT_INFO && status !== APPROVED

export function requireNoCheckUnderWay(item: ItemRow) {
  if (isInCheck(item)) throw badInput('This listing can’t be changed while it is being authenticated.')
}

export function requireFreeToSell(item: ItemRow) {
  if (isHeldForCheck(item)) throw badInput('This item goes on sale once it is authenticated.')
}

function isCheckWanted(db: Database, item: ItemRow) {
  return isCheckMandatory(item) || (isCheckOffered(item) && !findAuthentication(db, item.id)?.isDeclined)
}

/** After listing and after every edit. Answers the criteria while the seller has yet to submit or decline. */
export function offerCheck(viewer: Viewer, itemId: string) {
  const { db } = viewer
  const item = getItem(db, itemId)
  if (item.isAuthenticated || isInCheck(item)) return undefined
  const isWanted = isCheckWanted(db, item)
  db.update('items', item.id, { authenticationStatus: isWanted ? WAIT_INFO : null })
  if (!isWanted) return undefined

  db.run('INSERT OR IGNORE INTO authentications (id) VALUES (?)', item.id)
  if (isCheckMandatory(item) && item.status === api.Item.Status.ON_SALE) setItemStatus(db, item, api.Item.Status.STOP)
  return toCriteria(viewer, item)
}
