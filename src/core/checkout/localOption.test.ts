import { expect, test } from 'vitest'
import { api } from '@/schema/api'
import { fromBuyerPreferences, fromItemOrderInfo, toggleTimeWindow } from './localOption'

const at = (timestamp: number) => new api.TimeWindow({ from: new api.LocalTime({ timestamp }) })

const info = new api.GetLocalItemOrderResponse({
  partner: new api.LocalDeliveryPartner({ supportedReceiveTypes: [api.LocalReceiveType.IN_PERSON] }),
  buyerDeliveryPreference: new api.LocalBuyerDeliveryPreference({ deliveryNotes: 'From last time' }),
})

test('a window is known by its start, and the saved ones are sorted by it', () => {
  expect(toggleTimeWindow([at(15), at(9)], at(15))).toEqual([at(9)])
  const selectedTimeWindows = toggleTimeWindow([at(15), at(9)], at(13))
  expect(fromBuyerPreferences({}, { selectedTimeWindows }).selectedDeliverableTimeWindows).toEqual([9, 13, 15].map(at))
})

test('new terms propose how to deliver only until the buyer has chosen', () => {
  expect(fromItemOrderInfo(undefined, info)).toMatchObject({
    canDriverLeaveItemByDoor: false,
    driverNotes: 'From last time',
  })
  const chosen = { canDriverLeaveItemByDoor: false, driverNotes: 'Ring twice', selectedDeliverableTimeWindows: [at(9)] }
  expect({ ...chosen, ...fromItemOrderInfo(chosen, info) }).toMatchObject(chosen)
})
