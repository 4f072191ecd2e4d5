import { useEffect, useRef } from 'react'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'
import { useSynchronizedModalsContext } from './SynchronizedModalsContext'

/** The props for one modal under the provider. It also gives up its turn when it has no hiding to report. */
export function useSynchronizedModal(id: string) {
  const modals = useSynchronizedModalsContext()
  const { openModal, visibleModal, onModalHide } = modals
  const latest = useAutoUpdatedRef(modals)
  const hasTurn = openModal === id
  const isVisible = visibleModal === id
  const hasShown = useRef(false)

  useEffect(() => {
    if (hasTurn && !isVisible && !hasShown.current) onModalHide()
    hasShown.current = hasTurn && (isVisible || hasShown.current)
  }, [hasTurn, isVisible, onModalHide])

  useEffect(() => {
    if (latest.current.openModal === null) onModalHide()
    return () => {
      const { openModal, activeModal, reset } = latest.current
      if (openModal !== id) return
      // While it is still the active one, `onModalHide` would hand the turn back to a modal that has gone.
      if (activeModal === id) reset()
      else onModalHide()
    }
  }, [id, latest, onModalHide])

  return { isVisible, onModalHide }
}
