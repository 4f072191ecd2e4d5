import { useIsFocused } from '@react-navigation/native'
import { useEffect, useEffectEvent, useState } from 'react'
import { useOrder } from '../useOrder'

/** A failed attempt reloads the order. If it has moved on or is canceled, its page says what is left to do. */
export function useLeaveWhenMovedOn(leave: () => void) {
  const state = useOrder().order?.trueState
  const [firstState] = useState(state)
  const isOver = useIsFocused() && state !== firstState
  const onOver = useEffectEvent(leave)
  useEffect(() => {
    if (isOver) onOver()
  }, [isOver])
}
