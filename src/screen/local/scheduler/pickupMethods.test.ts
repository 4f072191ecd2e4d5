import { expect, test } from 'vitest'
import { type HandOver, isHandOverClear, toPickupNotes } from './pickupMethods'

test.each<[HandOver, string | false]>([
  [{ driverNotes: 'Ring twice' }, false],
  [{ pickupOption: 'Leave', driverNotes: '' }, false],
  [{ pickupOption: 'Leave', pickupOptionDetail: 'WriteNote', driverNotes: ' ' }, false],
  [{ pickupOption: 'Leave', pickupOptionDetail: 'WriteNote', driverNotes: 'Shed' }, "I'll leave it outside\nShed"],
  [{ pickupOption: 'Leave', pickupOptionDetail: 'BackDoor', driverNotes: '' }, "I'll leave it at the back door"],
  [{ pickupOption: 'Door', pickupOptionDetail: 'WriteNote', driverNotes: '' }, 'Meet me at the door'],
])('what the driver is told of %j', (handOver, notes) => {
  expect(isHandOverClear(handOver) && toPickupNotes(handOver)).toBe(notes)
})
