/*
 * Shows an item's photos over the whole window, with paging, zoom and a way to close. The outer
 * component handles the modal, the status bar and the view event, while `Viewer` draws the pages
 * and the controls. The current page belongs to the caller: a swipe or a press on the dots reports
 * an index through `onChangeIndex`, and the viewer moves when the new `currentIndex` comes back.
 * Only the zoom is kept here.
 */
import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StatusBar, StyleSheet, useWindowDimensions, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { item_photo_viewer_view } from '@/core/item/itemEvents'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { ItemDetailPhotoPager } from '@/core/ui/photos/ItemDetailPhotoPager'
import { ZoomablePhoto } from '@/core/ui/photos/ZoomablePhoto'
import { colors, IconButton, Modal, PaginationDots, spacings, Text, TopAppBar } from '@/design'

type Props = {
  itemId: string
  photos: readonly string[]
  isVisible: boolean
  /**
   * Counts from zero, while the footer counts from one: index 0 of four photos reads "1 / 4".
   */
  currentIndex: number
  shouldLoopScroll?: boolean
  /**
   * Takes a plain number. The dots hand over a function of the old page instead, so `Viewer`
   * applies it to `currentIndex` first: at index 2, a step of one reports 3.
   */
  onChangeIndex: (index: number) => void
  onDismiss: () => void
}

export function ItemDetailPhotoViewerModal(props: Props) {
  const { itemId, isVisible, onDismiss } = props
  const dispatch = useAppDispatch()

  useEffect(() => {
    // Reports one view for each opening, and another if the item changes while the viewer is open.
    // Turning the pages reports nothing, since the index is not a dependency.
    if (isVisible) dispatch(item_photo_viewer_view.trackThunk({ itemId }))
  }, [isVisible, itemId, dispatch])

  return (
    <Modal
      isVisible={isVisible}
      animationIn="fadeIn"
      animationOut="fadeOut"
      style={styles.modal}
      onBackButtonPress={onDismiss}
    >
      {isVisible && <StatusBar animated barStyle="light-content" />}
      <Viewer {...props} />
    </Modal>
  )
}

function Viewer({ itemId, photos, currentIndex, shouldLoopScroll = false, onChangeIndex, onDismiss }: Props) {
  const { t } = useTranslation()
  // The pages take their size from the window, so they follow a rotation or a resize.
  const { width, height } = useWindowDimensions()
  const { bottom } = useSafeAreaInsets()
  const itemName = useAppSelector((state) => state.entity.items[itemId]?.name)
  // One flag serves all pages. While it is set the pager is locked, so that a drag does not turn
  // the page under a zoomed photo, and only the current page is drawn as zoomed.
  const [isZoomed, setIsZoomed] = useState(false)

  return (
    <>
      <ItemDetailPhotoPager
        numPages={photos.length}
        page={currentIndex}
        itemSize={{ width, height }}
        loops={shouldLoopScroll}
        isLocked={isZoomed}
        renderPage={(page) => (
          <ZoomablePhoto
            uri={photos[page] ?? ''}
            label={itemName}
            isZoomed={isZoomed && page === currentIndex}
            onZoomChange={setIsZoomed}
            onSwipeDown={onDismiss}
          />
        )}
        onPageChange={onChangeIndex}
      />
      <TopAppBar
        hidesDivider
        style={styles.header}
        title={(textProps) => (
          <Text {...textProps} color="white">
            {t('item-detail:photo-viewer')}
          </Text>
        )}
        start={
          <IconButton
            type={{ name: 'iconOnly' }}
            iconKind="close_24"
            iconColor={colors.white}
            accessibilityLabel={t('common:close')}
            accessibilityHint={t('accessibility:item-photo-viewer-close-hint')}
            onPress={onDismiss}
          />
        }
      />
      {photos.length > 1 && (
        <View style={[styles.footer, { bottom: bottom + spacings.xSmall }]}>
          <Text typography="h3" color="white">
            {`${currentIndex + 1} / ${photos.length}`}
          </Text>
          <PaginationDots
            type="white"
            numPages={photos.length}
            currentPage={currentIndex}
            setCurrentPage={(change) => onChangeIndex(change(currentIndex))}
          />
        </View>
      )}
    </>
  )
}

/**
 * The footer's `bottom` is added at render, because it depends on the safe area inset.
 */
const styles = StyleSheet.create({
  modal: { backgroundColor: colors.black },
  header: { position: 'absolute', top: 0, start: 0, end: 0 },
  footer: { position: 'absolute', alignSelf: 'center', alignItems: 'center', gap: spacings.tiny },
})
