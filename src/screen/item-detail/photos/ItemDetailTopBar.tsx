/*
 * Draws the photo area at the top of the item page: the photos, the status banner over them and
 * the page dots. The gallery passed in owns the photos and the current page, so the pager and the
 * dots stay in step by reading and setting the same value.
 */
import { StyleSheet, View } from 'react-native'
import { ItemDetailPhotoPager } from '@/core/ui/photos/ItemDetailPhotoPager'
import { colors, PaginationDots, spacings, testIDs } from '@/design'
import { ItemDetailStatusBanner } from './ItemDetailStatusBanner'
import { Photo } from './Photo'
import { PhotoButton } from './PhotoButton'
import { useItemDetailImageSize } from './useItemDetailImageSize'
import type { PhotoGallery } from './usePhotoGallery'

export function ItemDetailTopBar({ gallery }: { gallery: PhotoGallery }) {
  const { itemId, photos, currentPage, setCurrentPage, openPhoto } = gallery
  const size = useItemDetailImageSize()
  // Serves both the single photo, which needs no pager, and the pages of several. An index without
  // a photo gives an empty address instead of undefined.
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
              onPageChange={setCurrentPage}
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
          setCurrentPage={setCurrentPage}
          style={styles.dots}
        />
      )}
    </View>
  )
}

/**
 * The dots are placed over the photo, so they take no height from the area.
 */
const styles = StyleSheet.create({
  area: { backgroundColor: colors.paperWhite },
  dots: { position: 'absolute', bottom: spacings.xSmall, alignSelf: 'center' },
})
