import { useAppSelector } from '@/core/store/hooks'
import { LoadingStateOverlay } from '@/design'
import { ItemDetailTopBar } from './photos/ItemDetailTopBar'
import type { PhotoGallery } from './photos/usePhotoGallery'
import { ItemDetailItemPriceCTA } from './price/ItemDetailItemPriceCTA'

/** What the store already knows of an item: the top of its page. It loads nothing. */
export function ItemDetailPreview({ gallery }: { gallery: PhotoGallery }) {
  const { itemId } = gallery
  const isKnown = useAppSelector((state) => itemId in state.entity.items)
  if (!isKnown) return <LoadingStateOverlay />
  return (
    <>
      <ItemDetailTopBar gallery={gallery} />
      <ItemDetailItemPriceCTA content={{ itemId }} />
    </>
  )
}
