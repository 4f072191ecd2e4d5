/** How far the list scrolls before its header starts to move. */
const RESTING_OFFSET = 64

/** The header follows each movement of the list, wherever the list is, between fully shown (0) and hidden. */
export function slide(position: number, from: number, to: number, height: number) {
  const moved = Math.max(0, to - RESTING_OFFSET) - Math.max(0, from - RESTING_OFFSET)
  return Math.min(0, Math.max(-height, position - moved))
}
