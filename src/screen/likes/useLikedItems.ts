import { useIsFocused } from '@react-navigation/native'
import { useEffect, useEffectEvent, useState } from 'react'
import { shallowEqual } from 'react-redux'
import { getMyLikes } from '@/core/api/endpoints/likes'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { clearMyLikesItemStatusFilter, selectIsItemLiked, selectItemStatusFilter } from '@/core/item/myLikesSlice'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { canLoadNextPage } from '@/core/store/pagedList'
import { useLatestDispatch } from '@/core/store/useLatestDispatch'
import { randomUUID } from '@/platform/crypto'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { likedList, useListStateReducer } from './useListStateReducer'

const { cleared, requested, arrived, failed } = likedList.actions

export function useLikedItems() {
  const dispatch = useAppDispatch()
  const dispatchLatest = useLatestDispatch()
  const showToastOnError = useShowToastOnError()
  const isFocused = useIsFocused()
  const pull = useBusyAction()
  const [instanceId] = useState(randomUUID)
  const [list, changeList] = useListStateReducer()
  const filter = useAppSelector((state) => selectItemStatusFilter(state, instanceId))
  const userId = useAppSelector((state) => state.auth.currentUserID)
  const lastLike = useAppSelector((state) => state.myLikes.lastConfirmedLike)
  // An unliked item keeps its place in the list, for an undo or a refusal.
  const itemIds = useAppSelector((state) => list.rows.filter((id) => selectIsItemLiked(state, id)), shallowEqual)

  async function load(pageId?: number) {
    const data = new api.MyLikesRequest({ itemStatus: filter, pageId })
    const isBehindTiles = pageId === undefined && itemIds.length > 0
    const loading = dispatchLatest(getMyLikes({ data }), isBehindTiles ? showToastOnError() : undefined)
    changeList(requested({ meta: { requestId: loading.requestId }, pageId }))
    const answer = await loading
    changeList(
      getMyLikes.fulfilled.match(answer) ? arrived({ meta: answer.meta, page: answer.payload }) : failed(answer),
    )
  }

  const refresh = useEffectEvent(() => load())
  const catchUpWith = useEffectEvent((itemId: string) => {
    const isListed = list.status === 'loaded' && list.rows.includes(itemId)
    if (isFocused && list.status !== 'idle' && !isListed) load()
  })

  useEffect(() => changeList(cleared()), [filter, userId])
  useEffect(() => {
    if (isFocused) refresh()
  }, [isFocused, filter, userId])
  // A like made elsewhere may be confirmed only after this list was asked for.
  useEffect(() => lastLike && catchUpWith(lastLike.itemId), [lastLike])
  useEffect(() => () => void dispatch(clearMyLikesItemStatusFilter({ instanceId })), [dispatch, instanceId])

  return {
    instanceId,
    itemIds,
    isFiltered: filter !== api.MyLikesRequest.ItemStatus.ALL,
    status: list.status,
    nextPageStatus: list.nextPageStatus,
    isRefreshing: pull.isBusy,
    refresh: () => pull.run(() => load()),
    loadMore() {
      if (canLoadNextPage(list)) load(list.nextKey)
    },
  }
}
