import { type EffectCallback, useEffect, useRef, useSyncExternalStore } from 'react'
import { AppState } from 'react-native'

function subscribe(onChange: () => void) {
  const subscription = AppState.addEventListener('change', onChange)
  return () => subscription.remove()
}

/** Runs the effect each time the app returns to the foreground, but not at mount. */
export function useAppActiveEffect(effect: EffectCallback) {
  const isActive = useSyncExternalStore(subscribe, () => AppState.currentState === 'active')
  const hasBeenInactive = useRef(!isActive)

  useEffect(() => {
    const hasReturned = isActive && hasBeenInactive.current
    hasBeenInactive.current = !isActive
    return hasReturned ? effect() : undefined
  }, [isActive, effect])
}
