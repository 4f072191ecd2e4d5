// A page out of sight gets no frames.
const LONGEST_WAIT_MS = 250

let next: Promise<void> | undefined

/** All who wait for one frame go on together, in the order in which they came. */
export function afterPaint() {
  next ??= new Promise<void>((resolve) => {
    requestAnimationFrame(() => setTimeout(resolve))
    setTimeout(resolve, LONGEST_WAIT_MS)
  }).then(() => {
    next = undefined
  })
  return next
}
