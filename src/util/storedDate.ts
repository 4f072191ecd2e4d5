import { toMS } from './toMS'

/** A text that is no date counts as none. */
export function parseStoredDate(text: string | undefined) {
  const date = new Date(text ?? Number.NaN)
  return Number.isNaN(date.getTime()) ? undefined : date
}

export const isAtLeastHoursOld = (date: Date, hours: number) => Date.now() > date.getTime() + toMS({ hrs: hours })
