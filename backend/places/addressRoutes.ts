import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput } from '../frame/refusal.ts'
import { route, routeWithBody } from '../frame/routing.ts'
import { addressesOf, getOwnAddress, toDeliverAddress } from './addresses.ts'
import { type AddressFields, checkAddress, isSameAddress, readAddress } from './checkAddress.ts'
import { findPlace } from './zipCodes.ts'

const { DeliverAddressListResponse: List, DeliverAddressVerifyResponse: Verdict } = api

const listOf = (db: Database, userId: number | undefined) => ({
  addresses: addressesOf(db, userId).map(toDeliverAddress),
})

const toUnsaved = (fields: AddressFields) => toDeliverAddress({ ...fields, id: 0, userId: 0, isDefault: false })

const makeDefault = (db: Database, userId: number, id: number) =>
  db.run('UPDATE addresses SET isDefault = (id = ?) WHERE userId = ?', id, userId)

function isNeededByOffer(db: Database, addressId: number) {
  const { OFFER_PENDING } = api.Offer.Status
  return (
    db.number("SELECT count(*) FROM offers WHERE address ->> 'id' = ? AND status = ?", addressId, OFFER_PENDING) > 0
  )
}

export const addressRoutes = [
  route('GET /v1/address/deliver', List, ({ db, userId }) => listOf(db, userId)),

  routeWithBody('POST /v1/address/deliver', api.DeliverAddressAddRequest, List, (call, request) => {
    const { db } = call
    const userId = call.requireUser()
    const fields = readAddress(request)
    const { status, message = '' } = checkAddress(fields)
    const isDoubtful = status === Verdict.Status.STATUS_WARNING && !request.forceToRegister
    if (status === Verdict.Status.STATUS_INVALID || isDoubtful) throw badInput(message)

    // The same address again, as after a lost answer, stays one. An edited one that has been deleted becomes a new one.
    const saved = addressesOf(db, userId)
    const held = saved.find(({ id }) => id === request.id) ?? saved.find((row) => isSameAddress(row, fields))
    if (held && !isSameAddress(held, fields)) {
      const shown = { ...toDeliverAddress(held), isDefault: false }
      call.requireShown(shown, 'This address has been changed on another device. Please check it again.')
      db.update('addresses', held.id, fields)
    }
    makeDefault(db, userId, held?.id ?? db.insert('addresses', { ...fields, userId }))
    return listOf(db, userId)
  }),

  routeWithBody('POST /v1/address/deliver/verify', api.DeliverAddressVerifyRequest, Verdict, (call, request) => {
    call.requireUser()
    const fields = readAddress(request)
    const { status, message, suggestion } = checkAddress(fields)
    return { status, message, inputAddress: toUnsaved(fields), modifiedAddress: suggestion && toUnsaved(suggestion) }
  }),

  route('PUT /v1/address/deliver/{id}/default', api.Empty, ({ db, params, requireUser }) => {
    const { id, userId } = getOwnAddress(db, requireUser(), params.id)
    makeDefault(db, userId, id)
    return {}
  }),

  route('DELETE /v1/address/deliver/{id}', api.Empty, ({ db, params, requireUser }) => {
    const { id, userId, isDefault } = getOwnAddress(db, requireUser(), params.id)
    if (isNeededByOffer(db, id))
      throw badInput(
        'An open offer of yours would be sent to this address. You can delete it once that offer has ended.',
      )
    db.run('DELETE FROM addresses WHERE id = ?', id)
    const newest = addressesOf(db, userId).at(-1)
    if (isDefault && newest) makeDefault(db, userId, newest.id)
    return {}
  }),

  route('GET /v1/address/lookup', api.LookupAddressResponse, ({ query }) => {
    const place = findPlace(query.get('zip_code1'))
    return { address: place && new api.LookupAddress({ city: place.city, prefecture: place.state.abbreviation }) }
  }),
]
