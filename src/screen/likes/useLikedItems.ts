import { useIsFocused } from '@react-navigation/native'
import { useEffect, useEffectEvent, useState } from 'react'
import { shallowEqual } from 'react-redux'
import { getMyLikes } from '@/core/api/endpoints/likes'
import { clearMyLikesItemStatusFilter, selectIsItemLiked, selectItemStatusFilter } from '@/core/item/myLikesSlice'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { usePagedList } from '@/core/ui/list/usePagedList'
import { randomUUID } from '@/platform/crypto'
import { api } from '@/schema/api'

/** Each liked-items tab has a filter and a list of its own. */
export function useLikedItems() {
  const dispatch = useAppDispatch()
  const isFocused = useIsFocused()
  const [instanceId] = useState(randomUUID)
  const itemStatus = useAppSelector((state) => selectItemStatusFilter(state, instanceId))
  const lastLike = useAppSelector((state) => state.myLikes.lastConfirmedLike)
  const list = usePagedList({
    select: (state) => state.myLikes.instances[instanceId]?.list,
    load: (pageId) => getMyLikes({ instanceId, data: new api.MyLikesRequest({ itemStatus, pageId }) }),
  })
  // An unliked item keeps its place in the list, for an undo or a refusal.
  const rows = useAppSelector((state) => list.rows.filter((id) => selectIsItemLiked(state, id)), shallowEqual)

  const catchUpWith = useEffectEvent((itemId: string) => {
    const isListed = list.status === 'loaded' && list.rows.includes(itemId)
    if (isFocused && list.status !== 'idle' && !isListed) list.reload()
  })
  // A like made elsewhere may be confirmed only after this list was asked for.
  useEffect(() => lastLike && catchUpWith(lastLike.itemId), [lastLike])
  useEffect(() => () => void dispatch(clearMyLikesItemStatusFilter({ instanceId })), [dispatch, instanceId])

  return { instanceId, list: { ...list, rows }, isFiltered: itemStatus !== api.MyLikesRequest.ItemStatus.ALL }
}
