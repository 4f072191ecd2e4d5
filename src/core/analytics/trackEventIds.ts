import eventIds from './eventIds.json'

/** An id is its key in lower case. */
export const TrackEventIds = eventIds
