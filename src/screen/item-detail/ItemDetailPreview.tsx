import { memo } from 'react'
import { useAppSelector } from '@/core/store/hooks'
import { LoadingStateOverlay } from '@/design'
import { ItemDetailItemPriceCTA } from './ItemDetailItemPriceCTA'
import { ItemDetailTopBar } from './ItemDetailTopBar'

/** What the store already knows of an item: the top of its page. It loads nothing. */
export const ItemDetailPreview = memo(function ItemDetailPreview({ itemId }: { itemId: string }) {
  const isKnown = useAppSelector((state) => itemId in state.entity.items)
  if (!isKnown) return <LoadingStateOverlay />
  return (
    <>
      <ItemDetailTopBar itemId={itemId} />
      <ItemDetailItemPriceCTA content={{ itemId }} />
    </>
  )
})
