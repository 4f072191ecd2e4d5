import { api } from '@/schema/api'
import { isNonNullObject } from '@/util/values'

type ById<T> = Record<string, T>

/** What belongs to the signed-in user. Items and users stay after a sign-out, since open pages still read them. */
type UserEntities = {
  /** Whose these are, for own records that come without their user. */
  ownId?: string
  userSelfs: ById<api.UserSelf>
  userProfiles: ById<api.UserProfile>
  paymentMethods: ById<api.PaymentMethod>
  deliverAddresses: ById<api.DeliverAddress>
  billingAddresses: ById<api.BillingAddress>
  /** By item id. */
  defaultCoupons: ById<api.Coupon>
  /** The latest read or change of each whole list. */
  listRequestIds: { paymentMethods?: string; deliverAddresses?: string }
  /** The latest read of each profile, by user id. */
  profileRequestIds: ById<string>
}

export type EntityState = UserEntities & {
  items: ById<api.Item>
  itemDetails: ById<api.ItemDetail>
  users: ById<api.User>
  userBadges: ById<api.UserBadge[]>
  localDeliveryPartners: ById<api.LocalDeliveryPartner>
  localPromotions: ById<api.LocalPromotion>
  masterSet: api.MasterSet
}

const emptyUserEntities = (): UserEntities => ({
  ownId: undefined,
  userSelfs: {},
  userProfiles: {},
  paymentMethods: {},
  deliverAddresses: {},
  billingAddresses: {},
  defaultCoupons: {},
  listRequestIds: {},
  profileRequestIds: {},
})

export const emptyEntities = (): EntityState => ({
  ...emptyUserEntities(),
  items: {},
  itemDetails: {},
  users: {},
  userBadges: {},
  localDeliveryPartners: {},
  localPromotions: {},
  masterSet: new api.MasterSet(),
})

/** An item's lowest price and IMEI are not told to everybody. */
const withoutSecrets = (detail: api.ItemDetail) =>
  detail.imei || detail.minPriceForAutoPriceDrop
    ? new api.ItemDetail({ ...detail, imei: '', minPriceForAutoPriceDrop: 0 })
    : detail

export const publicEntities = (state: EntityState): EntityState => ({
  ...state,
  ...emptyUserEntities(),
  itemDetails: Object.fromEntries(Object.entries(state.itemDetails).map(([id, held]) => [id, withoutSecrets(held)])),
})

// A map entry can arrive without its value.
const entriesOf = <T>(arriving: ById<T | null>) =>
  Object.entries(arriving).filter((entry): entry is [string, T] => entry[1] !== null)

function assignEntries<T>(held: ById<T>, arriving: ById<T | null>) {
  for (const [id, entity] of entriesOf(arriving)) held[id] = entity
}

type AskedFor = { includeCancelStats?: boolean; includeMyCartInfo?: boolean }

/** The backend fills a few fields of a profile only on request; other answers must not blank them. */
function assignUserProfile(state: EntityState, id: string, profile: api.UserProfile, askedFor: AskedFor = {}) {
  const held = state.userProfiles[id]
  if (!held) {
    state.userProfiles[id] = profile
    return
  }
  const merged = new api.UserProfile(profile)
  if (!askedFor.includeCancelStats) merged.cancelStats ??= held.cancelStats
  if (!askedFor.includeMyCartInfo) {
    merged.numberOfItemsInMyCart ||= held.numberOfItemsInMyCart
    merged.bundleBannerItemPhotoUrl ||= held.bundleBannerItemPhotoUrl
  }
  state.userProfiles[id] = merged
}

type UserRecords = { user?: api.User | null; profile?: api.UserProfile | null }

export function assignUser(state: EntityState, { user, profile }: UserRecords, askedFor?: AskedFor) {
  if (user) state.users[user.id] = user
  if (profile) assignUserProfile(state, user?.id ?? profile.id, profile, askedFor)
}

export function markDefaultAddress({ deliverAddresses }: EntityState, defaultId: number) {
  for (const [id, address] of Object.entries(deliverAddresses)) {
    const isDefault = address.id === defaultId
    if (address.isDefault !== isDefault) deliverAddresses[id] = new api.DeliverAddress({ ...address, isDefault })
  }
}

function unmarkOtherPaymentMethods({ paymentMethods }: EntityState, defaultId: string) {
  for (const [id, method] of Object.entries(paymentMethods)) {
    if (id !== defaultId && method.priority === 1)
      paymentMethods[id] = new api.PaymentMethod({ ...method, priority: 2 })
  }
}

export function assignDataSet(state: EntityState, dataSet: api.DataSet) {
  assignEntries(state.users, dataSet.users)
  assignEntries(state.items, dataSet.items)
  assignEntries(state.itemDetails, dataSet.itemDetails)
  assignEntries(state.paymentMethods, dataSet.paymentMethods)
  assignEntries(state.deliverAddresses, dataSet.deliverAddresses)
  assignEntries(state.billingAddresses, dataSet.billingAddresses)
  assignEntries(state.localDeliveryPartners, dataSet.localDeliveryPartners)
  assignEntries(state.localPromotions, dataSet.localPromotions)
  assignEntries(state.defaultCoupons, dataSet.defaultCoupons)
  for (const [id, profile] of entriesOf(dataSet.userProfiles)) assignUserProfile(state, id, profile)

  const defaultAddress = Object.values(dataSet.deliverAddresses).find((address) => address?.isDefault)
  if (defaultAddress) markDefaultAddress(state, defaultAddress.id)
  const defaultMethod = entriesOf(dataSet.paymentMethods).find(([, method]) => method.priority === 1)
  if (defaultMethod) unmarkOtherPaymentMethods(state, defaultMethod[0])
}

/** An answer holds its data set itself or in its contents, under one of two spellings. */
export function dataSetOf(answer: unknown): api.DataSet | undefined {
  if (!isNonNullObject(answer)) return undefined
  const dataSet = answer.dataSet ?? answer.dataset
  return dataSet instanceof api.DataSet
    ? dataSet
    : dataSetOf(answer.contents ?? answer.commentsTabContent ?? answer.searchResponse)
}
