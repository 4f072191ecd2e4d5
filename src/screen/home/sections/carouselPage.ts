/** Resting offsets are rarely exact multiples of the page's width. */
const TOLERANCE = 0.01

/** `position` is the scroll offset in page widths. */
export const pageAt = (position: number, numPages: number) =>
  Math.max(0, Math.min(numPages - 1, Math.ceil(position - TOLERANCE)))

export const isOnPageEdge = (position: number) => Math.abs(position - Math.round(position)) < TOLERANCE
