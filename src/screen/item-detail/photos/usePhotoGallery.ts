/*
 * Keeps an item's photos, current page and viewer state together, and decides whether a press on a
 * photo opens the vertical list or the viewer in place.
 */
import { useState } from 'react'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { makeSelectItemPhotos, useItemSelector } from '@/core/item/itemSelectors'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'

export type PhotoGallery = ReturnType<typeof usePhotoGallery>

/** Held above the photo block, which is built anew when the page takes over from its preview. */
export function usePhotoGallery(itemId: string) {
  const navigation = useAppNavigation()
  const photos = useItemSelector(makeSelectItemPhotos, itemId)
  // The list takes at least two photos. With one, openPhoto shows the viewer whatever the
  // experiment says.
  const opensList = useExperiment('app-item-photos-overview') >= BaseExperimentVariant.EXPERIMENT && photos.length > 1
  const [isViewerVisible, setIsViewerVisible] = useState(false)
  // Stored as chosen and checked only when read: index 4 reads as 0 while there are 3 photos, and
  // as 4 again once there are 5.
  const [chosenPage, setCurrentPage] = useState(0)
  // A reload can bring fewer photos.
  const currentPage = chosenPage < photos.length ? chosenPage : 0

  function openPhoto() {
    if (opensList) navigation.navigate('ItemDetailVerticalPhotoList', { itemId, initialScrollIndex: currentPage })
    else setIsViewerVisible(true)
  }

  const closeViewer = () => setIsViewerVisible(false)
  return { itemId, photos, currentPage, isViewerVisible, setCurrentPage, openPhoto, closeViewer }
}
