import { type ActionReducerMapBuilder, createSlice, isAnyOf, isFulfilled, isPending } from '@reduxjs/toolkit'
import {
  deleteDeliverAddress,
  getDeliverAddresses,
  setDefaultDeliverAddress,
  updateDeliverAddress,
} from '@/core/api/endpoints/address'
import { addLikeItem, deleteLikeItem, isDeletion, updateItemStatus } from '@/core/api/endpoints/item'
import { login } from '@/core/api/endpoints/login'
import { getOrderReceipt } from '@/core/api/endpoints/order'
import { getOrderStatusDetails } from '@/core/api/endpoints/orderStatus'
import {
  addBraintreePayPal,
  addBraintreeVenmo,
  addCard,
  deletePaymentMethod,
  getPaymentMethods,
  setDefaultPaymentMethod,
  setQuadpayAsDefaultPaymentMethod,
  startCardVerification,
  updateCardVerification,
} from '@/core/api/endpoints/payment'
import { fetchMyProfile, updateUserProfile } from '@/core/api/endpoints/profile'
import { facebookLogin, googleLogin } from '@/core/api/endpoints/social'
import {
  blockUser,
  followUser,
  getUserProfile,
  getUserSelf,
  getUserStats,
  unblockUser,
  unfollowUser,
} from '@/core/api/endpoints/user'
import { restoreMasterSet, updateMasterSet } from '@/core/master/masterOperations'
import { api } from '@/schema/api'
import { restoreCurrentUser, updateCurrentUser } from './authOperations'
import {
  assignDataSet,
  assignUser,
  dataSetOf,
  type EntityState,
  emptyEntities,
  markDefaultAddress,
} from './entityState'
import { isLatest } from './isLatest'

type Builder = ActionReducerMapBuilder<EntityState>

const byId = <T extends { id: string | number }>(list: T[]) =>
  Object.fromEntries(list.map((entry) => [entry.id, entry]))

/** Until the profile is loaded again, which may fail. */
function setFollowing({ userProfiles }: EntityState, userId: string, isFollowing: boolean) {
  const profile = userProfiles[userId]
  if (!profile || profile.isFollowing === isFollowing) return
  profile.isFollowing = isFollowing
  profile.followerCount += isFollowing ? 1 : -1
}

function setFollowable({ userProfiles }: EntityState, userId: string, isFollowable: boolean) {
  const profile = userProfiles[userId]
  if (profile) profile.isFollowable = isFollowable
}

function assignCurrentUser(state: EntityState, user: api.User | null | undefined) {
  state.ownId = user?.id
  assignUser(state, { user })
}

function addUserCases(builder: Builder) {
  builder
    .addCase(updateCurrentUser.pending, (state, { meta }) => assignCurrentUser(state, meta.arg))
    .addCase(restoreCurrentUser.fulfilled, (state, { payload }) => assignCurrentUser(state, payload))
    .addCase(login.fulfilled, (state, { payload }) => assignUser(state, payload))
    .addCase(googleLogin.fulfilled, (state, { payload }) => assignUser(state, payload))
    .addCase(facebookLogin.fulfilled, (state, { payload }) => assignUser(state, payload))
    .addCase(updateUserProfile.fulfilled, (state, { payload }) => assignUser(state, payload))
    .addCase(getUserProfile.pending, (state, { meta }) => {
      state.profileRequestIds[meta.arg.userId] = meta.requestId
    })
    .addCase(getUserProfile.fulfilled, (state, action) => {
      const { arg } = action.meta
      if (isLatest(state.profileRequestIds[arg.userId], action)) assignUser(state, action.payload, arg)
    })
    .addCase(getUserSelf.fulfilled, (state, { payload }) => {
      assignUser(state, payload)
      if (state.ownId && payload.self) state.userSelfs[state.ownId] = payload.self
    })
    .addCase(fetchMyProfile.fulfilled, (state, { payload: { user, userProfile, badges } }) => {
      assignUser(state, { user, profile: userProfile })
      if (user) state.userBadges[user.id] = badges
    })
    .addCase(followUser.fulfilled, (state, { meta }) => setFollowing(state, meta.arg.userId, true))
    .addCase(unfollowUser.fulfilled, (state, { meta }) => setFollowing(state, meta.arg.userId, false))
    .addCase(blockUser.fulfilled, (state, { meta: { arg } }) => {
      setFollowing(state, arg.userId, false)
      setFollowable(state, arg.userId, false)
    })
    .addCase(unblockUser.fulfilled, (state, { meta }) => setFollowable(state, meta.arg.userId, true))
    .addCase(getUserStats.fulfilled, (state, { payload, meta }) => {
      state.userBadges[meta.arg.userId] = payload.badges
    })
}

// In both lists a change takes the request id when it starts and again when it succeeds, and its answer always counts.
// So a list that was worked out before the change cannot bring back the old default.
function addAddressMatchers(builder: Builder) {
  const changes = [updateDeliverAddress, deleteDeliverAddress, setDefaultDeliverAddress] as const
  builder
    .addMatcher(isAnyOf(isPending(getDeliverAddresses, ...changes), isFulfilled(...changes)), (state, { meta }) => {
      state.listRequestIds.deliverAddresses = meta.requestId
    })
    .addMatcher(isFulfilled(getDeliverAddresses, updateDeliverAddress), (state, action) => {
      if (isLatest(state.listRequestIds.deliverAddresses, action))
        state.deliverAddresses = byId(action.payload.addresses)
    })
    .addMatcher(isFulfilled(updateDeliverAddress), (state, { meta }) => {
      const { defaultId } = meta.arg
      if (defaultId && state.deliverAddresses[defaultId]) markDefaultAddress(state, defaultId)
    })
    .addMatcher(isFulfilled(deleteDeliverAddress), (state, { meta }) => {
      delete state.deliverAddresses[meta.arg.id]
    })
    .addMatcher(isFulfilled(setDefaultDeliverAddress), (state, { meta }) => markDefaultAddress(state, meta.arg.id))
}

function addPaymentMethodMatchers(builder: Builder) {
  const changes = [
    addCard,
    addBraintreePayPal,
    addBraintreeVenmo,
    setQuadpayAsDefaultPaymentMethod,
    setDefaultPaymentMethod,
    deletePaymentMethod,
    startCardVerification,
    updateCardVerification,
  ] as const
  builder
    .addMatcher(isAnyOf(isPending(getPaymentMethods, ...changes), isFulfilled(...changes)), (state, { meta }) => {
      state.listRequestIds.paymentMethods = meta.requestId
    })
    .addMatcher(isFulfilled(getPaymentMethods, ...changes), (state, action) => {
      if (isLatest(state.listRequestIds.paymentMethods, action))
        state.paymentMethods = byId(action.payload.paymentMethods)
    })
}

const isAboutOrder = isFulfilled(getOrderStatusDetails, getOrderReceipt)

/** An order's addresses and methods are old copies, or the other party's: they must not join the user's own lists. */
const withoutOrderCopies = (dataSet: api.DataSet) =>
  new api.DataSet({ ...dataSet, deliverAddresses: {}, paymentMethods: {} })

export const entitySlice = createSlice({
  name: 'entity',
  initialState: emptyEntities,
  reducers: {},
  extraReducers(builder) {
    addUserCases(builder)
    builder
      .addCase(restoreMasterSet.fulfilled, (state, { payload: masterSet }) => {
        if (masterSet) state.masterSet = masterSet
      })
      .addCase(updateMasterSet.pending, (state, { meta: { arg: masterSet } }) => {
        state.masterSet = masterSet
      })
      // Nothing brings a deleted item again, so its pages would go on showing it as it was.
      .addCase(updateItemStatus.fulfilled, ({ items }, { meta: { arg } }) => {
        const item = items[arg.id]
        if (item && isDeletion(arg)) item.status = arg.request.status
      })
      .addMatcher(isFulfilled(addLikeItem, deleteLikeItem), (state, action) => {
        const item = state.items[action.meta.arg.id]
        if (!item) return
        const ownCount = Math.max(0, item.likes + (addLikeItem.fulfilled.match(action) ? 1 : -1))
        item.likes = Object.hasOwn(action.payload, 'count') ? action.payload.count : ownCount
      })
      .addMatcher(isFulfilled(), (state, action) => {
        const dataSet = dataSetOf(action.payload)
        if (dataSet) assignDataSet(state, isAboutOrder(action) ? withoutOrderCopies(dataSet) : dataSet)
      })
    addAddressMatchers(builder)
    addPaymentMethodMatchers(builder)
  },
})
