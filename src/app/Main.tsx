import { useEffect, useState } from 'react'
import { useAppStore } from '@/core/store/hooks'
import { useAppFonts } from '@/design'
import { Bindings } from './Bindings'
import { Navigator } from './navigation/Navigator'
import { startUp } from './startUp'

export function Main() {
  const store = useAppStore()
  const [isReady, setIsReady] = useState(false)
  // Only to have them under way: the navigator waits for them.
  useAppFonts()

  useEffect(() => {
    const started = startUp(store)
    started.then(() => setIsReady(true))
    return () => void started.then((stop) => stop())
  }, [store])

  if (!isReady) return null
  return (
    <>
      <Navigator />
      <Bindings />
    </>
  )
}
