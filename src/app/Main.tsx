import { useEffect, useState } from 'react'
import { useAppDispatch } from '@/core/store/hooks'
import { setupEssentialData } from '@/core/store/systemOperations'
import { Bindings } from './Bindings'
import { Navigator } from './navigation/Navigator'

export function Main() {
  const dispatch = useAppDispatch()
  const [isReady, setIsReady] = useState(false)

  useEffect(() => {
    dispatch(setupEssentialData()).then(() => setIsReady(true))
  }, [dispatch])

  if (!isReady) return null
  return (
    <>
      <Navigator />
      <Bindings />
    </>
  )
}
