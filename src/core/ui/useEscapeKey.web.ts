import { useFocusEffect } from '@react-navigation/native'
import { useCallback } from 'react'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'

/** The browser's Escape key, while the screen has the focus and no dialog, menu or alert lies over it. */
export function useEscapeKey(onEscape: () => void) {
  const latest = useAutoUpdatedRef(onEscape)
  useFocusEffect(
    useCallback(() => {
      function onKeyDown({ key, repeat }: KeyboardEvent) {
        const isCovered = () => document.querySelector('dialog[open], body > :not(#root) [aria-modal]') !== null
        if (key === 'Escape' && !repeat && !isCovered()) latest.current()
      }
      // On its way down: text inputs keep their keys from rising.
      window.addEventListener('keydown', onKeyDown, true)
      return () => window.removeEventListener('keydown', onKeyDown, true)
    }, [latest]),
  )
}
