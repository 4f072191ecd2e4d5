import { toMS } from './toMS'

/** To the nearest whole day; negative for a date after the reference. */
export const getNumberOfDays = (date: Date | number, reference: Date | number) =>
  Math.round((Number(reference) - Number(date)) / toMS({ days: 1 }))
