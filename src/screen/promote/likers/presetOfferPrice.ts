/** 90 % of the first amount, or of the second where the first is 0, rounded down to whole dollars. */
export const calculatePresetOfferPrice = (first: number, second: number) =>
  Math.floor(((first || second) * 9) / 1000) * 100
