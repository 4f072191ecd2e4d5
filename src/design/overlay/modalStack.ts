import { createContext, type ReactNode, useSyncExternalStore } from 'react'

export type ModalEntry = {
  parent: ModalEntry | undefined
  /** The app-wide dialog, or a modal inside it. */
  belongsToAppDialog: boolean
}

/** The modals on screen, bottom first, and whether each is still open or on its way out. */
const shown = new Map<ModalEntry, 'open' | 'closing'>()
const listeners = new Set<() => void>()

function notify() {
  for (const listener of [...listeners]) listener()
}

const contains = (outer: ModalEntry, { parent }: ModalEntry): boolean =>
  parent !== undefined && (parent === outer || contains(outer, parent))

export const modalStack = {
  subscribe(listener: () => void) {
    listeners.add(listener)
    return () => void listeners.delete(listener)
  },
  open(entry: ModalEntry) {
    shown.set(entry, 'open')
    notify()
  },
  close(entry: ModalEntry) {
    if (shown.has(entry)) shown.set(entry, 'closing')
    notify()
  },
  removeIfClosing(entry: ModalEntry) {
    if (shown.get(entry) !== 'closing') return
    shown.delete(entry)
    notify()
  },
  /** Whether every modal on screen is this one or holds it. */
  isClearFor: (entry: ModalEntry) => [...shown.keys()].every((other) => other === entry || contains(other, entry)),
  /** The topmost open modal, which the app-wide dialog has to stand in. */
  appDialogHolder: () => [...shown].findLast(([entry, state]) => state === 'open' && !entry.belongsToAppDialog)?.[0],
}

/** Without an entry: whether the dialog belongs at the app's root. */
export function useHoldsAppDialog(entry?: ModalEntry) {
  return useSyncExternalStore(modalStack.subscribe, () => modalStack.appDialogHolder() === entry)
}

export const ParentModalContext = createContext<ModalEntry | undefined>(undefined)
export const AppDialogElementContext = createContext<ReactNode>(null)
export const InsideAppDialogContext = createContext(false)
