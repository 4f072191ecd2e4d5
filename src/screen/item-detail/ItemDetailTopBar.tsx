import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { makeSelectItemPhotos, useItemSelector } from '@/core/item/itemSelectors'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { colors, PaginationDots, spacings, testIDs } from '@/design'
import { useIsFirstFrame } from './hooks/useIsFirstFrame'
import { ItemDetailStatusBanner } from './ItemDetailStatusBanner'
import { ItemDetailPhotoPager } from './photos/ItemDetailPhotoPager'
import { ItemDetailPhotoViewerModal } from './photos/ItemDetailPhotoViewerModal'
import { Photo, PhotoButton } from './photos/Photo'
import { useItemDetailImageSize } from './photos/useItemDetailImageSize'

export function ItemDetailTopBar({ itemId }: { itemId: string }) {
  const navigation = useAppNavigation()
  const photos = useItemSelector(makeSelectItemPhotos, itemId)
  const isFirstFrame = useIsFirstFrame()
  const size = useItemDetailImageSize()
  const opensList = useExperiment('app-item-photos-overview') >= BaseExperimentVariant.EXPERIMENT && photos.length > 1
  const [isViewerVisible, setIsViewerVisible] = useState(false)
  const [chosenPage, setChosenPage] = useState(0)
  // A reload can bring fewer photos.
  const currentPage = chosenPage < photos.length ? chosenPage : 0

  function openPhoto() {
    if (opensList) navigation.navigate('ItemDetailVerticalPhotoList', { itemId, initialScrollIndex: currentPage })
    else setIsViewerVisible(true)
  }

  const renderPage = (page: number) => <Photo uri={photos[page] ?? ''} height={size.height} />

  return (
    <View testID={testIDs.itemDetailScreen.itemDetailPhotoGallery.ID} style={[styles.area, size]}>
      {photos.length > 0 && (
        <PhotoButton onPress={openPhoto}>
          {photos.length === 1 ? (
            renderPage(0)
          ) : (
            <ItemDetailPhotoPager
              numPages={photos.length}
              page={currentPage}
              itemSize={size}
              renderPage={renderPage}
              onPageChange={setChosenPage}
            />
          )}
        </PhotoButton>
      )}
      <ItemDetailStatusBanner itemId={itemId} />
      {photos.length > 1 && (
        <PaginationDots
          type="white"
          numPages={photos.length}
          currentPage={currentPage}
          setCurrentPage={setChosenPage}
          style={styles.dots}
        />
      )}
      {!isFirstFrame && (
        <ItemDetailPhotoViewerModal
          itemId={itemId}
          photos={photos}
          isVisible={isViewerVisible}
          currentIndex={currentPage}
          shouldLoopScroll
          onChangeIndex={setChosenPage}
          onDismiss={() => setIsViewerVisible(false)}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  area: { backgroundColor: colors.paperWhite },
  dots: { position: 'absolute', bottom: spacings.xSmall, alignSelf: 'center' },
})
