import { type EventArg, type NavigationAction, useNavigation } from '@react-navigation/native'
import { useEffect, useEffectEvent, useRef } from 'react'

type RemovalEvent = EventArg<'beforeRemove', true, { action: NavigationAction }>

/** While `isHeld`, a link that would close the calling screen does nothing, or waits for what `ask` lets through. */
export function useStayOpen(isHeld: boolean, ask?: (leave: () => void) => void) {
  const navigation = useNavigation()
  const latest = useRef<NavigationAction>(undefined)
  const hold = useEffectEvent((event: RemovalEvent) => {
    const { action } = event.data
    // A notice can be the very answer that is awaited: the refusal of what was sent.
    if (action.type !== 'NAVIGATE' || (!ask && 'isNotice' in action)) return
    event.preventDefault()
    latest.current = action
    ask?.(() => latest.current && navigation.dispatch(latest.current))
  })
  useEffect(
    () => (isHeld ? navigation.addListener('beforeRemove', (event) => hold(event)) : undefined),
    [navigation, isHeld],
  )
}
