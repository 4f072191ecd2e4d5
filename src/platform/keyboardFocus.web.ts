const STOPS = ':is([tabindex="0"], a[href], button, input, textarea):not([tabindex="-1"], :disabled)'
const HIDDEN = '[aria-hidden="true"]'

// On its way down: text inputs keep their keys from rising.
function onTabKey(listener: (event: KeyboardEvent) => void) {
  const onKeyDown = (event: KeyboardEvent) => event.key === 'Tab' && listener(event)
  window.addEventListener('keydown', onKeyDown, true)
  return () => window.removeEventListener('keydown', onKeyDown, true)
}

/** Only while the browser looks for the next stop: backdrops and marks are hidden too, and must take presses. */
function passOverHidden() {
  const hidden = document.querySelectorAll<HTMLElement>(`${HIDDEN}:not([inert], svg)`)
  for (const element of hidden) element.inert = true
  setTimeout(() => {
    for (const element of hidden) element.inert = false
  })
}

function wrapAround(view: HTMLElement, event: KeyboardEvent) {
  const stops = [...view.querySelectorAll<HTMLElement>(STOPS)].filter(
    (stop) => stop.checkVisibility() && !stop.closest(HIDDEN),
  )
  if (event.shiftKey) stops.reverse()
  const active = document.activeElement
  if (active !== stops.at(-1) && !(event.shiftKey && active === view)) return
  event.preventDefault()
  stops[0]?.focus()
}

export const keyboardFocus = {
  /** The Tab key passes over what screen readers pass over: covered screens, other tabs' pages, faded buttons. */
  configure: () => void onTabKey(passOverHidden),

  hold(view: unknown) {
    if (!(view instanceof HTMLElement)) return () => {}
    const opener = document.activeElement
    view.tabIndex = -1
    if (!view.contains(opener)) view.focus({ preventScroll: true })
    const stopWrapping = onTabKey((event) => wrapAround(view, event))

    return () => {
      stopWrapping()
      const isFocusFree = document.activeElement === document.body || view.contains(document.activeElement)
      // A field would answer the focus by opening its suggestions.
      const takesItBack = opener instanceof HTMLElement && !opener.matches('input, textarea')
      if (isFocusFree && takesItBack) opener.focus({ preventScroll: true })
    }
  },
}
