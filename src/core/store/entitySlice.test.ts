import type { UnknownAction } from '@reduxjs/toolkit'
import { expect, test } from 'vitest'
import { configureCopyOnWrite } from '@/app/configureCopyOnWrite'
import { deleteDeliverAddress, getDeliverAddresses, setDefaultDeliverAddress } from '@/core/api/endpoints/address'
import { addLikeItem } from '@/core/api/endpoints/item'
import { getPaymentMethods, setDefaultPaymentMethod } from '@/core/api/endpoints/payment'
import { getUserProfile, getUserSelf } from '@/core/api/endpoints/user'
import { api } from '@/schema/api'
import { updateCurrentUser } from './authOperations'
import { entitySlice } from './entitySlice'

configureCopyOnWrite()

const after = (...actions: UnknownAction[]) => actions.reduce(entitySlice.reducer, entitySlice.getInitialState())
const answer = (payload: object) => ({
  type: 'any/fulfilled',
  payload,
  meta: { requestId: '', requestStatus: 'fulfilled' },
})
const bringing = (dataSet: object) => answer({ dataSet: api.DataSet.fromObject(dataSet) })

test('a data set is found wherever an answer holds it, and entries without a value are skipped', () => {
  const withItem = (id: string) => new api.DataSet({ items: { [id]: new api.Item({ id }), lost: null } })
  const { items } = after(
    answer(new api.ItemsResponse({ dataSet: withItem('a') })),
    answer(new api.RecentlyViewedResponse({ dataset: withItem('b') })),
    answer(new api.HomeResponse({ contents: new api.HomeContents({ dataSet: withItem('c') }) })),
    answer(api.GetHashtagContentResponse.fromObject({ commentsTabContent: { dataSet: withItem('d') } })),
  )
  expect(Object.keys(items)).toEqual(['a', 'b', 'c', 'd'])
})

test('a private record belongs to whoever is signed in, also when it comes without the user', () => {
  const user = new api.User({ id: 'me' })
  const self = new api.UserSelf({ email: 'me@example.com' })
  const { userSelfs } = after(
    updateCurrentUser.pending('', user),
    getUserSelf.fulfilled(new api.UserSelfResponse({ self }), ''),
  )
  expect(userSelfs).toEqual({ me: self })
})

test('a like changes a copy of the held item, which stays a message', () => {
  const before = after(bringing({ items: { a: { id: 'a', likes: 12 } } }))
  const { items } = entitySlice.reducer(
    before,
    addLikeItem.fulfilled(new api.LikeItemResponse({ count: 13 }), '', { id: 'a' }),
  )

  expect([before.items.a?.likes, items.a?.likes]).toEqual([12, 13])
  expect(items.a).toBeInstanceOf(api.Item)
})

test('profile fields that come only on request stay until they are asked for again', () => {
  const profileAnswer = (profile: object, includeMyCartInfo: boolean) =>
    getUserProfile.fulfilled(api.UserProfileResponse.fromObject({ user: { id: 'u' }, profile }), '', {
      userId: 'u',
      includeMyCartInfo,
    })
  const actions = [
    profileAnswer({ numberOfItemsInMyCart: 2, isFollowing: true, cancelStats: {} }, true),
    bringing({ userProfiles: { u: { id: 'u' } } }),
  ]

  expect(after(...actions).userProfiles.u).toMatchObject({
    numberOfItemsInMyCart: 2,
    isFollowing: false,
    cancelStats: expect.any(api.SellerCancelStats),
  })
  expect(after(...actions, profileAnswer({}, true)).userProfiles.u?.numberOfItemsInMyCart).toBe(0)
})

test('an address list that was asked for before or during a change cannot undo it', () => {
  const list = api.DeliverAddressListResponse.fromObject({
    addresses: [{ id: 1, isDefault: true }, { id: 2 }, { id: 3 }],
  })
  const { deliverAddresses } = after(
    getDeliverAddresses.fulfilled(list, 'first'),
    getDeliverAddresses.pending('before'),
    setDefaultDeliverAddress.pending('change', { id: 2 }),
    getDeliverAddresses.pending('during'),
    setDefaultDeliverAddress.fulfilled(new api.Empty(), 'change', { id: 2 }),
    deleteDeliverAddress.fulfilled(new api.Empty(), 'deletion', { id: 3 }),
    getDeliverAddresses.fulfilled(list, 'before'),
    getDeliverAddresses.fulfilled(list, 'during'),
  )
  expect(Object.values(deliverAddresses).map(({ id, isDefault }) => [id, isDefault])).toEqual([
    [1, false],
    [2, true],
  ])
})

test('payment methods have one default, whichever answer brings it', () => {
  const list = (...ids: string[]) =>
    api.PaymentMethodResponse.fromObject({ paymentMethods: ids.map((id, index) => ({ id, priority: index + 1 })) })
  const defaultsAfter = (...actions: UnknownAction[]) =>
    Object.values(after(...actions).paymentMethods).flatMap(({ id, priority }) => (priority === 1 ? id : []))
  const actions = [
    getPaymentMethods.pending('read'),
    setDefaultPaymentMethod.fulfilled(list('b', 'a'), 'change', { method: 'card', cardSequenceNo: '2' }),
    getPaymentMethods.fulfilled(list('a', 'b'), 'read'),
  ]

  expect(defaultsAfter(...actions)).toEqual(['b'])
  expect(defaultsAfter(...actions, bringing({ paymentMethods: { c: { id: 'c', priority: 1 } } }))).toEqual(['c'])
})
