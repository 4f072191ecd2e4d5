import { useEffect } from 'react'
import { useAppStore } from '@/core/store/hooks'
import { startBindings } from './startBindings'
import { useKeyboardStatusReporter } from './useKeyboardStatusReporter'

export function Bindings() {
  const store = useAppStore()
  useEffect(() => startBindings(store), [store])
  useKeyboardStatusReporter()
  return null
}
