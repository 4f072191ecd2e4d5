import { toMS } from '@/util/toMS'

/** Answers name whole seconds and take a while to arrive. */
const TOLERANCE_MS = toMS({ min: 1 })

let correction = 0

/** A phone's clock can be set wrong. The backend's times are compared with this one. */
export const backendNow = () => Date.now() + correction

/** `date` is the header of an answer that came just now. */
export function followBackendClock(date: string | null) {
  const difference = Date.parse(date ?? '') - Date.now()
  if (!Number.isNaN(difference)) correction = Math.abs(difference) > TOLERANCE_MS ? difference : 0
}
