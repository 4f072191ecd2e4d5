import { useAppSelector } from '@/core/store/hooks'
import { LoadingStateOverlay } from '@/design'
import { ItemDetailItemPriceCTA } from './ItemDetailItemPriceCTA'
import { ItemDetailTopBar } from './ItemDetailTopBar'
import type { PhotoGallery } from './photos/usePhotoGallery'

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
