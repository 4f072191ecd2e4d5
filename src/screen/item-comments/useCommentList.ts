import { useIsFocused } from '@react-navigation/native'
import { useEffect, useEffectEvent, useRef } from 'react'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { canLoadNextPage } from '@/core/store/pagedList'
import { loadComments } from './commentOperations'
import { selectCommentList } from './publicCommentsSlice'

export function useCommentList(itemId: string) {
  const dispatch = useAppDispatch()
  const list = useAppSelector((state) => selectCommentList(state, itemId))
  const hasAsked = useRef(false)

  const reload = () => dispatch(loadComments(itemId))
  const loadNextPage = () => canLoadNextPage(list) && dispatch(loadComments(itemId, list.nextKey))

  // Another item's screen, or a change of user, may have taken the one list away meanwhile.
  const isMissing = useIsFocused() && list.status === 'idle'
  const loadFirstPage = useEffectEvent(reload)
  useEffect(() => {
    if (isMissing || !hasAsked.current) loadFirstPage()
    hasAsked.current = true
  }, [isMissing])

  return { list, reload, loadNextPage }
}
