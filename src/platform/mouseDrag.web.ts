import { ignoreClickAfterDrag } from './dragClick'

const SLOP = 4
/** A mouse that rests longer means to hold what is under it. */
const HOLD_MS = 400

function sidewaysRowAround(element: Element | null): Element | null {
  if (!element) return null
  const isRow = element.scrollWidth > element.clientWidth && getComputedStyle(element).overflowX === 'auto'
  return isRow ? element : sidewaysRowAround(element.parentElement)
}

function followDrag(down: PointerEvent) {
  if (down.pointerType !== 'mouse' || !(down.target instanceof Element)) return
  const isInField = down.target.matches('input, textarea')
  const row = isInField ? null : sidewaysRowAround(down.target)
  if (!isInField && !row) return

  const drag = new AbortController()
  const options = { capture: true, signal: drag.signal }
  const keepFromPagers = (event: Event) => event.stopPropagation()
  const startOffset = row?.scrollLeft ?? 0
  let isScrolling = false

  function scrollRow({ clientX, timeStamp }: PointerEvent) {
    const distance = down.clientX - clientX
    if (!isScrolling && Math.abs(distance) > SLOP && timeStamp - down.timeStamp < HOLD_MS) {
      isScrolling = true
      ignoreClickAfterDrag()
    }
    if (isScrolling && row) row.scrollLeft = startOffset + distance
  }

  window.addEventListener('mousemove', keepFromPagers, options)
  window.addEventListener('pointermove', isInField ? keepFromPagers : scrollRow, options)
  for (const end of ['pointerup', 'pointercancel']) window.addEventListener(end, () => drag.abort(), options)
}

/** As with a finger, a drag that begins in a sideways row or a text field belongs to that, not to the page. */
export const configureMouseDrag = () => window.addEventListener('pointerdown', followDrag, true)
