import { expect, test } from 'vitest'
import { api } from '@/schema/api'
import { parseWeightText, validateSizeAttribute } from './packageInput'
import { toAvailableClasses } from './shippingClasses'
import { fetchAvailableShippingClasses } from './shippingOperations'
import { shippingActions, shippingSlice } from './shippingSlice'

const { SHIPPO_USPS, UPS, FEDEX } = api.ShippingCarrierID
const { STANDARD, PACK_AND_SHIP } = api.ShippingHandlingType

const classOf = (id: number, shippingCarrierID: api.ShippingCarrierID, handlingType: api.ShippingHandlingType) =>
  new api.ShippingClass({ id, shippingCarrierID, handlingType, fee: id * 100 })
const classes = [classOf(4, UPS, STANDARD), classOf(5, UPS, STANDARD), classOf(9, UPS, PACK_AND_SHIP)]

test.each([
  ['12.5.3', '12.5', 12.5],
  ['1a2', '1', 1],
  ['abc', '', 0],
  ['0', '', 0],
  ['.', '0.', 0],
  ['.5', '.5', 0.5],
  ['10,5', '10.5', 10.5],
])('a size typed as "%s" shows "%s"', (typed, textToDisplay, decimalValue) => {
  expect(validateSizeAttribute(typed)).toEqual({ textToDisplay, decimalValue })
})

test.each([
  ['1.5', '1.', 1],
  ['0,5', '0,', 0],
  ['012', '12', 12],
])('a weight typed as "%s" shows "%s"', (typed, textToDisplay, decimalValue) => {
  expect(parseWeightText(typed)).toEqual({ textToDisplay, decimalValue })
})

test.each([
  [[], [4, 9]],
  [
    [5, 9],
    [5, 9],
  ],
])('of the allowed classes %j one of each offering stays, and the missing carriers follow', (allowed, ids) => {
  const carriers = [new api.ShippingCarrier({ id: FEDEX, displayName: 'FedEx' })]
  expect(toAvailableClasses(classes, carriers, allowed)).toMatchObject([
    ...ids.map((id) => ({ id, isAvailable: true })),
    { shippingCarrierID: SHIPPO_USPS, isAvailable: false },
    { carrierDisplayName: 'FedEx', isAvailable: false },
  ])
})

test.each([
  ['still fits', [], 4, 'not-updated'],
  ['no longer fits', [5], undefined, 'updated'],
])('new rates, when the chosen class %s', (_, allowed, selectedShippingClassId, outcome) => {
  const dimensions = { length: 0, width: 0, height: 0 }
  const question = { id: 'a', weight: 16, ...dimensions, dispatchedFromShippingClassSelection: true }
  const { pending, fulfilled } = fetchAvailableShippingClasses
  const answer = (requestId: string, ids: number[]) =>
    fulfilled({ availableShippingClasses: toAvailableClasses(classes, [], ids) }, requestId, question)

  const { state } = [
    shippingActions.start({ id: 'a', packageInfo: { weightInput: { pounds: 1, ounces: 0 }, dimensions } }),
    pending('first', question),
    answer('first', []),
    shippingActions.updateSelectedShippingClassId({ id: 'a', shippingClassId: 4 }),
    pending('second', question),
    answer('second', allowed),
    answer('of an earlier visit', [9]),
  ].reduce(shippingSlice.reducer, shippingSlice.getInitialState())

  expect(state.a?.selectedShippingClassId).toBe(selectedShippingClassId)
  expect(state.a?.sortedAvailableShippingClassesUpdateState).toBe(outcome)
})
