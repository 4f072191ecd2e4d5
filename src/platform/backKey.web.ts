import type { backKey as phoneKey } from './backKey'

// The app stands on a history entry of its own. The browser's back button steps off it, and the app steps on again.
const APP_ENTRY = 'app'
const listeners = new Set<{ listener: () => void }>()

/** On a phone an open alert, dialog or menu takes the key. Here they listen for Escape. */
function closeOverlay() {
  const alert = document.querySelector('dialog[open]')
  const modal = document.querySelector('body > :not(#root) [aria-modal]')
  const pressed = new KeyboardEvent(alert ? 'keydown' : 'keyup', { key: 'Escape', bubbles: true })
  const overlay = alert ?? modal
  overlay?.dispatchEvent(pressed)
  return overlay !== null
}

function tellLastListener() {
  const last = [...listeners].at(-1)
  last?.listener()
  return last !== undefined
}

export const backKey: typeof phoneKey = {
  onPress(listener) {
    const entry = { listener }
    listeners.add(entry)
    return { remove: () => void listeners.delete(entry) }
  },

  setDefault(goBack) {
    if (history.state !== APP_ENTRY) history.pushState(APP_ENTRY, '')
    window.onpopstate = ({ state }) => {
      if (state === APP_ENTRY) return
      const isTaken = closeOverlay() || tellLastListener() || goBack()
      // A first page has nothing before it: it then steps on again too, or the key would be gone for good.
      history.go(isTaken || history.length <= 2 ? 1 : -1)
    }
  },
}
