export type Rect = { x: number; y: number; width: number; height: number }
export type Size = { width: number; height: number }
export type Side = 'top' | 'bottom'

const EDGE = 8

type Request = {
  anchor: Rect
  size: Size
  window: Size
  /** Without a side, the one with more room. */
  side?: Side
  align: 'center' | 'end'
  gap: number
}

/** Where a box stands above or below an anchor, clear of the window's edges. */
export function placeBeside({ anchor, size, window, side: wantedSide, align, gap }: Request) {
  const bottom = anchor.y + anchor.height
  const side = wantedSide ?? (anchor.y > window.height - bottom ? 'top' : 'bottom')
  const x = anchor.x + (anchor.width - size.width) / (align === 'center' ? 2 : 1)
  const y = side === 'top' ? anchor.y - gap - size.height : bottom + gap
  return {
    side,
    left: Math.max(EDGE, Math.min(x, window.width - EDGE - size.width)),
    top: Math.max(EDGE, Math.min(y, window.height - EDGE - size.height)),
  }
}
