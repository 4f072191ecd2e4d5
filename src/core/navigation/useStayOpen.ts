import { type NavigationAction, useNavigation } from '@react-navigation/native'
import { useEffect, useEffectEvent } from 'react'

/** While `isHeld`, a link that would close the calling screen does nothing, or waits for what `ask` lets through. */
export function useStayOpen(isHeld: boolean, ask?: (leave: () => void) => void) {
  const navigation = useNavigation()
  const hold = useEffectEvent((action: NavigationAction) => ask?.(() => navigation.dispatch(action)))
  useEffect(() => {
    if (!isHeld) return
    return navigation.addListener('beforeRemove', (event) => {
      const { action } = event.data
      if (action.type !== 'NAVIGATE') return
      event.preventDefault()
      hold(action)
    })
  }, [navigation, isHeld])
}
