/** The page that a position stands for on a ring of pages. */
export function pageAt(position: number, count: number) {
  'worklet'
  return ((position % count) + count) % count
}

/** How far a page lies from a position, the shorter way round: below 0 before it, above 0 after it. */
export function distanceOnRing(page: number, position: number, count: number) {
  'worklet'
  return pageAt(page - position + count / 2, count) - count / 2
}

// A release counts as if the finger had gone on for this long.
const FLING_SECONDS = 0.2

/** Where a drag comes to rest: at most one page from where it began. `speed` is in pages a second. */
export function restingPosition(start: number, position: number, speed: number) {
  'worklet'
  return Math.min(start + 1, Math.max(start - 1, Math.round(position + speed * FLING_SECONDS)))
}
