import { createTrackEvent } from './createTrackEvent'

/** An event that carries nothing but an item's id. */
export const createItemEvent = (eventId: string) =>
  createTrackEvent<{ itemId: string }>(eventId, (request, { itemId }) => {
    request.itemId = itemId
  })
