// For a page that goes out of sight meanwhile, and so gets no more frames.
const LONGEST_WAIT_MS = 250

let next: Promise<void> | undefined

/** All who wait for one frame go on together, in the order in which they came. */
export function afterPaint() {
  if (globalThis.document?.visibilityState !== 'visible') return Promise.resolve()
  next ??= new Promise<void>((resolve) => {
    requestAnimationFrame(() => setTimeout(resolve))
    setTimeout(resolve, LONGEST_WAIT_MS)
  }).then(() => {
    next = undefined
  })
  return next
}
