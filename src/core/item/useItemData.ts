import { useState } from 'react'
import { getItem } from '@/core/api/endpoints/item'
import { useEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { makeSelectItem, makeSelectItemDetails, useItemSelector } from './itemSelectors'

/** An item with its detail, loaded when the store lacks one of them. */
export function useItemData(itemId: string) {
  const item = useItemSelector(makeSelectItem, itemId)
  const detail = useItemSelector(makeSelectItemDetails, itemId)
  const [askedItemId, setAskedItemId] = useState<string>()
  const isMissing = !item || !detail
  // An answer that leaves a record missing counts as a failure too.
  const hasFailed = isMissing && askedItemId === itemId

  useEffectWithAutoCleanup(
    ({ dispatchWAC }) => {
      if (!isMissing || hasFailed) return
      let isWanted = true
      dispatchWAC(getItem({ id: itemId })).then(() => isWanted && setAskedItemId(itemId))
      return () => {
        isWanted = false
      }
    },
    [itemId, isMissing, hasFailed],
  )

  const retry = () => setAskedItemId(undefined)
  if (item && detail) return { status: 'ready', item, detail, retry } as const
  return { status: hasFailed ? 'failed' : 'loading', item, detail, retry } as const
}
