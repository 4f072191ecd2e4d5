import { useEffect, useState } from 'react'
import { useAppDispatch } from '@/core/store/hooks'
import { setupEssentialData } from '@/core/store/systemOperations'
import { useAppFonts } from '@/design'
import { loadHomeAhead } from '@/screen/home/homeStart'
import { Bindings } from './Bindings'
import { Navigator } from './navigation/Navigator'

export function Main() {
  const dispatch = useAppDispatch()
  const [isReady, setIsReady] = useState(false)
  // Only to have them under way: the navigator waits for them.
  useAppFonts()

  useEffect(() => {
    dispatch(setupEssentialData()).then(() => {
      dispatch(loadHomeAhead())
      setIsReady(true)
    })
  }, [dispatch])

  if (!isReady) return null
  return (
    <>
      <Navigator />
      <Bindings />
    </>
  )
}
