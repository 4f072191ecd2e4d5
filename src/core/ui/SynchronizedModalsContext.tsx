/*
 * Works out which modal may show from two values: the one the caller wants, and the one that still
 * owns the screen. When they differ, nothing is visible until the owner reports through
 * `onModalHide` that it is gone; then the wanted one takes over. Each modal has to report its
 * hiding, or the next one never gets its turn.
 */
import { createContext, type ReactNode, useCallback, useContext, useEffect, useMemo, useState } from 'react'
import { illegalState, throwError } from '@/util/illegalState'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'

type SynchronizedModals = {
  /** The modal that should show. */
  activeModal: string | null
  /** The modal that owns the screen, also while it hides. */
  openModal: string | null
  visibleModal: string | null
  isActive: boolean
  onModalHide: () => void
  reset: () => void
}

export const SynchronizedModalsContext = createContext<SynchronizedModals | undefined>(undefined)

type Props = { activeModal: string | null; children: ReactNode }

/** Shows one modal at a time, each only after the one before has finished hiding. */
export function SynchronizedModalsContextProvider({ activeModal, children }: Props) {
  const [openModal, setOpenModal] = useState<string | null>(null)
  // Read when the hiding ends, so a change of mind during the animation counts, while
  // `onModalHide` itself stays the same function.
  const latestActive = useAutoUpdatedRef(activeModal)
  const onModalHide = useCallback(() => setOpenModal(latestActive.current), [latestActive])
  const reset = useCallback(() => setOpenModal(null), [])

  // Takes the screen only if it is free. Going from 'a' to 'b' leaves `openModal` at 'a' and
  // `visibleModal` at null; once 'a' has hidden, both become 'b'.
  useEffect(() => setOpenModal((open) => open ?? activeModal), [activeModal])

  const value = useMemo(
    () => ({
      activeModal,
      openModal,
      visibleModal: activeModal === openModal ? activeModal : null,
      isActive: activeModal !== null || openModal !== null,
      onModalHide,
      reset,
    }),
    [activeModal, openModal, onModalHide, reset],
  )
  return <SynchronizedModalsContext value={value}>{children}</SynchronizedModalsContext>
}

export const useSynchronizedModalsContext = () =>
  useContext(SynchronizedModalsContext) ?? throwError(illegalState('SynchronizedModalsContext.tsx'))
