import { t } from '@/locales/i18n'

export const PICKUP_METHODS = ['Leave', 'Door', 'Outside'] as const
type PickupMethodType = (typeof PICKUP_METHODS)[number]

const PLACE_NAMES = {
  FrontDoor: 'local-scheduler:front-door',
  BackDoor: 'local-scheduler:back-door',
  Lobby: 'local-scheduler:lobby',
  Mailroom: 'local-scheduler:mailroom',
  Garage: 'local-scheduler:garage',
  WriteNote: 'local-scheduler:write-note',
} as const

type PickupMethodLeaveOptions = keyof typeof PLACE_NAMES
export const LEAVE_OPTIONS = Object.keys(PLACE_NAMES) as PickupMethodLeaveOptions[]

export type HandOver = {
  pickupOption?: PickupMethodType
  /** Counts only for "Leave". */
  pickupOptionDetail?: PickupMethodLeaveOptions
  driverNotes: string
}

export const placeNameOf = (place: PickupMethodLeaveOptions) => t(PLACE_NAMES[place])

export function formatPickupTitle({ pickupOption, pickupOptionDetail: place }: Omit<HandOver, 'driverNotes'>) {
  if (pickupOption === 'Door') return t('local-scheduler:meet-at-door')
  if (pickupOption === 'Outside') return t('local-scheduler:meet-outside')
  if (!pickupOption) return ''
  return place && place !== 'WriteNote'
    ? t('local-scheduler:leave-item-custom', { place: placeNameOf(place).toLowerCase() })
    : t('local-scheduler:leave-item-outside')
}

export const needsNotes = ({ pickupOption, pickupOptionDetail }: HandOver) =>
  pickupOption === 'Leave' && pickupOptionDetail === 'WriteNote'

/** Whether a driver would know how to get the item. */
export function isHandOverClear(handOver: HandOver) {
  if (needsNotes(handOver)) return handOver.driverNotes.trim() !== ''
  return handOver.pickupOption === 'Leave' ? !!handOver.pickupOptionDetail : !!handOver.pickupOption
}

/** The request has no field for the method, so it goes in front of the notes. */
export const toPickupNotes = (handOver: HandOver) => `${formatPickupTitle(handOver)}\n${handOver.driverNotes}`.trim()
