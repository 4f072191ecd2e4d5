import { api } from '../../src/schema/api.ts'
import type { Viewer } from '../frame/routing.ts'
import { findLocalPartner, toLocalPartner } from '../places/localPartners.ts'
import { toUser, toUserProfile } from '../users/userMessages.ts'
import { getUser } from '../users/users.ts'
import { findCoupon, toCoupon } from '../wallet/wallet.ts'
import { countHashtags } from './hashtags.ts'
import { toItem, toItemDetail } from './itemMessages.ts'
import type { ItemRow } from './items.ts'

/** Set for a viewer who can't buy before their identity is verified. */
function cipStatusOf({ db, userId }: Viewer) {
  const isRequired = userId !== undefined && getUser(db, userId).demands.includes('CIP_REQUIRED')
  return isRequired ? api.Item.CipVerificationStatus.CipVerificationStatus_REQUIRED : undefined
}

/** Gathers the records that an answer names. Each method adds records and answers the ids to name them by. */
export function collectRecords(viewer: Viewer) {
  const { db } = viewer
  const dataSet = new api.DataSet()

  function user(id: number) {
    dataSet.users[id] ??= toUser(viewer, getUser(db, id))
    return String(id)
  }

  function profile(id: number) {
    dataSet.userProfiles[id] ??= toUserProfile(viewer, getUser(db, id))
    return user(id)
  }

  /** For tiles and rows: the items and their sellers. */
  function items(rows: ItemRow[]) {
    for (const row of rows) {
      const item = dataSet.items[row.id] ?? toItem(viewer, row)
      dataSet.items[row.id] = item
      user(row.sellerId)
      if (item.buyerId) user(Number(item.buyerId))
    }
    return rows.map(({ id }) => id)
  }

  function details(rows: ItemRow[]) {
    const hashtagCounts = countHashtags(db)
    for (const row of rows) dataSet.itemDetails[row.id] = toItemDetail(viewer, row, hashtagCounts)
  }

  /** Also the details, the sellers' profiles, local partners and coupons. */
  function detailedItems(rows: ItemRow[]) {
    details(rows)
    for (const row of rows) {
      profile(row.sellerId)
      const partner = findLocalPartner(row.localPartnerId)
      if (partner) dataSet.localDeliveryPartners[partner.id] = toLocalPartner(viewer, partner)
      const coupon = findCoupon(db, row.couponId)
      if (coupon) dataSet.defaultCoupons[row.id] = new api.Coupon({ ...toCoupon(coupon), default: true })
    }
    const itemIds = items(rows)
    const cipVerificationStatus = cipStatusOf(viewer)
    for (const id of cipVerificationStatus ? itemIds : []) {
      dataSet.items[id] = new api.Item({ ...dataSet.items[id], cipVerificationStatus })
    }
    return itemIds
  }

  return { dataSet, user, profile, items, details, detailedItems }
}

export type Records = ReturnType<typeof collectRecords>

/** The two fields of an answer that is one list of items. */
export function itemList(viewer: Viewer, rows: ItemRow[], depth: 'items' | 'detailedItems' = 'items') {
  const records = collectRecords(viewer)
  return { itemIds: records[depth](rows), dataSet: records.dataSet }
}
