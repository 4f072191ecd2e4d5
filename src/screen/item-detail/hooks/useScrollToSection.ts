/*
 * Answers a request in the store to scroll the item page to a section. The request waits there
 * until a page with focus sees it, so pages lower in the stack leave it alone.
 */
import { useIsFocused } from '@react-navigation/native'
import type { FlashListRef } from '@shopify/flash-list'
import { type RefObject, useEffect, useEffectEvent } from 'react'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useTopBarHeight } from '@/design'
import { resetScrollToItem, type SectionItem } from '../itemDetailSlice'
import type { ItemDetailRow } from '../makeItems'

export function useScrollToSection(list: RefObject<FlashListRef<ItemDetailRow> | null>, rows: ItemDetailRow[]) {
  const dispatch = useAppDispatch()
  const isFocused = useIsFocused()
  const topBarHeight = useTopBarHeight()
  const request = useAppSelector((state) => state.itemDetail.scrollToItem)

  const answer = useEffectEvent(({ kind, viewOffset }: SectionItem) => {
    const index = rows.findIndex((row) => row.kind === kind)
    // The list adds its `viewOffset` to the row's offset, and the header lies over the list.
    if (index >= 0) list.current?.scrollToIndex({ index, animated: true, viewOffset: -(viewOffset + topBarHeight) })
    // Cleared even when no row matches. Otherwise the request would be answered again each time
    // the page regained focus.
    dispatch(resetScrollToItem())
  })

  useEffect(() => {
    if (request && isFocused) answer(request)
  }, [request, isFocused])
}
