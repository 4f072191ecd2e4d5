import type { FlashListRef } from '@shopify/flash-list'
import { type RefObject, useState } from 'react'
import { useTopBarHeight } from '@/design'
import { api } from '@/schema/api'
import type { ItemDetailRow } from '../makeItems'

/** Worked out from the offset: the list's own report counts a row under the header as seen. */
export function useIsPriceRowVisible(list: RefObject<FlashListRef<ItemDetailRow> | null>, rows: ItemDetailRow[]) {
  const topBarHeight = useTopBarHeight()
  const [hasPassed, setHasPassed] = useState(false)
  const index = rows.findIndex(({ kind }) => kind === api.ItemDetailComponent.Kind.Kind_ITEM_PRICE_CTA)

  function followOffset(offset: number) {
    const row = index < 0 ? undefined : list.current?.getLayout(index)
    const firstRowOffset = list.current?.getFirstItemOffset() ?? 0
    if (row) setHasPassed(offset + topBarHeight >= firstRowOffset + row.y + row.height)
  }

  return { isPriceRowVisible: index >= 0 && !hasPassed, followOffset }
}
