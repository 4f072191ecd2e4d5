/** A browser ends a drag with the mouse by clicking what was dragged. Call this when the drag begins. */
export function ignoreClickAfterDrag() {
  const drag = new AbortController()
  const options = { capture: true, signal: drag.signal }
  // The click follows the release in the same task.
  const end = () => setTimeout(() => drag.abort())
  window.addEventListener('click', (event) => event.stopPropagation(), options)
  window.addEventListener('pointerup', end, options)
  window.addEventListener('pointercancel', end, options)
  window.addEventListener('pointerdown', () => drag.abort(), options)
}
