import { t } from '@/locales/i18n'
import type { api } from '@/schema/api'
import type { LocationInfo, TimeWindowContent } from './localDeliveryDetailsSlice'

export const CANCEL_CONTENT: TimeWindowContent = { id: -1, type: 'cancel' }

export const toContents = (windows: readonly api.TimeWindow[]) =>
  windows.flatMap((timeWindow): TimeWindowContent[] =>
    timeWindow.from ? [{ id: timeWindow.from.timestamp, type: 'item', timeWindow }] : [],
  )

export const holds = (selection: readonly TimeWindowContent[], { id }: TimeWindowContent) =>
  selection.some((content) => content.id === id)

/** A choice that is no longer on offer can't be seen, so it must neither count nor be sent. */
export const keepOffered = (selection: readonly TimeWindowContent[], offered: readonly api.TimeWindow[] = []) =>
  [CANCEL_CONTENT, ...toContents(offered)].filter((content) => holds(selection, content))

export const convertSelectedContentToTimeWindow = (selection: readonly TimeWindowContent[]) =>
  selection.flatMap(({ timeWindow }) => timeWindow ?? [])

export const formatLocation = ({
  stairs,
  hasHardwoodFloors,
  hasElevator,
  additionalNotes,
}: Partial<LocationInfo> = {}) =>
  [
    stairs && t('local-delivery:location-details.review-screen.stairs', { count: stairs.numberOfFlights }),
    hasHardwoodFloors && t('local-delivery:location-details.review-screen.has-hardwood-floors'),
    hasElevator && t('local-delivery:location-details.review-screen.has-elevator'),
    additionalNotes !== undefined &&
      t('local-delivery:location-details.review-screen.notes', { notes: additionalNotes }),
  ]
    .filter(Boolean)
    .join('\n\n')
