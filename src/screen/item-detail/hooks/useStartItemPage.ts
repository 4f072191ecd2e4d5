import { useEffect, useEffectEvent } from 'react'
import { useItemDetailContext } from '@/core/item/ItemDetailContext'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { start } from '../itemDetailSlice'
import { useIsFirstFrame } from './useIsFirstFrame'

/** Makes the page's entry in the store, and again when a change of user has emptied it. */
export function useStartItemPage() {
  const dispatch = useAppDispatch()
  const { itemDetailState } = useItemDetailContext()
  const hasEntry = useAppSelector((state) => itemDetailState.id in state.itemDetail.state)
  const isFirstFrame = useIsFirstFrame()
  const startPage = useEffectEvent(() => dispatch(start(itemDetailState)))

  useEffect(() => {
    if (!hasEntry && !isFirstFrame) startPage()
  }, [hasEntry, isFirstFrame])
}
