import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import type { SharedValue } from 'react-native-reanimated'
import { ErrorScreenOverlay } from '@/design'
import { useIsFirstFrame } from './hooks/useIsFirstFrame'
import { useItemPage } from './hooks/useItemPage'
import { ItemDetailList } from './ItemDetailList'
import { ItemDetailPreview } from './ItemDetailPreview'
import { ItemDetailSold } from './ItemDetailSold'
import { ItemDetailOfferModal } from './offer/ItemDetailOfferModal'
import { ItemDetailPhotoViewerModal } from './photos/ItemDetailPhotoViewerModal'
import { usePhotoGallery } from './photos/usePhotoGallery'

/** The page of the context's item, below the header. */
export function ItemDetailContent({ headerFade }: { headerFade: SharedValue<number> }) {
  const { t } = useTranslation()
  const page = useItemPage()
  const { itemId, status } = page
  const gallery = usePhotoGallery(itemId)
  const isFirstFrame = useIsFirstFrame()

  useEffect(() => {
    headerFade.set(status === 'failed' || status === 'gone' ? 1 : 0)
  }, [headerFade, status])

  return (
    <View style={styles.content}>
      {status === 'loading' && <ItemDetailPreview gallery={gallery} />}
      {status === 'failed' && <ErrorScreenOverlay ctaButtonProps={{ title: t('common:retry'), onPress: page.retry }} />}
      {status === 'gone' && <ItemDetailSold />}
      {status === 'ready' && <ItemDetailList page={page} gallery={gallery} headerFade={headerFade} />}
      {!isFirstFrame && <ItemDetailOfferModal itemId={itemId} />}
      {!isFirstFrame && (
        <ItemDetailPhotoViewerModal
          itemId={itemId}
          photos={gallery.photos}
          isVisible={gallery.isViewerVisible}
          currentIndex={gallery.currentPage}
          shouldLoopScroll
          onChangeIndex={gallery.setCurrentPage}
          onDismiss={gallery.closeViewer}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  content: { flex: 1, overflow: 'hidden' },
})
