/** A drag must exceed this to complete, and the page follows no further past an end of the list. */
const MIN_TRANSLATION_X = 35

export type Place = { index: number; count: number }

/** A drag to the left leads to the next item. Past an end of the list there is none. */
export function adjacentIndexOf(translation: number, { index, count }: Place) {
  'worklet'
  const adjacent = index - Math.sign(translation)
  return adjacent !== index && adjacent >= 0 && adjacent < count ? adjacent : undefined
}

export function followedTranslation(translation: number, place: Place) {
  'worklet'
  if (adjacentIndexOf(translation, place) !== undefined) return translation
  return Math.sign(translation) * Math.min(Math.abs(translation), MIN_TRANSLATION_X)
}

/** Only the distance decides, not the speed. */
export function indexAfterRelease(translation: number, place: Place) {
  'worklet'
  return Math.abs(translation) > MIN_TRANSLATION_X ? (adjacentIndexOf(translation, place) ?? place.index) : place.index
}
