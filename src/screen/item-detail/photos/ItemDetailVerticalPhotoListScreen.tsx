/*
 * Shows an item's photos as one scrolling column, starting at the index given by the route, and
 * opens a modal viewer on a press. The viewer's index and visibility are held here: a press sets
 * both, and paging in the modal writes the index back. The column itself doesn't follow that
 * paging and stays where it was.
 */
import { useState } from 'react'
import { FlatList } from 'react-native'
import { makeSelectItemPhotos, useItemSelector } from '@/core/item/itemSelectors'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { Spacer, spacings } from '@/design'
import { indexAsKey } from '@/util/lists'
import { ItemDetailPhotoViewerModal } from './ItemDetailPhotoViewerModal'
import { Photo } from './Photo'
import { PhotoButton } from './PhotoButton'
import { useItemDetailImageSize } from './useItemDetailImageSize'

const Gap = () => <Spacer spacing="tiny" />

export function ItemDetailVerticalPhotoListScreen() {
  const { itemId, initialScrollIndex } = useAppRouteParams('ItemDetailVerticalPhotoList')
  const photos = useItemSelector(makeSelectItemPhotos, itemId)
  const { height } = useItemDetailImageSize()
  const [isViewerVisible, setIsViewerVisible] = useState(false)
  const [viewerIndex, setViewerIndex] = useState(0)
  // A photo and the gap below it make one fixed row, which lets FlatList jump to
  // initialScrollIndex before it has measured anything. With a height of 390 and a gap of 8, row 3
  // starts at 3 * 398 = 1194. A change to Gap or to the photo's height must be matched here.
  const rowHeight = height + spacings.tiny

  function openViewer(index: number) {
    setViewerIndex(index)
    setIsViewerVisible(true)
  }

  return (
    <>
      <FlatList
        data={photos}
        keyExtractor={indexAsKey}
        renderItem={({ item, index }) => (
          <PhotoButton onPress={() => openViewer(index)}>
            <Photo uri={item} height={height} />
          </PhotoButton>
        )}
        ItemSeparatorComponent={Gap}
        getItemLayout={(_, index) => ({ index, length: rowHeight, offset: index * rowHeight })}
        initialScrollIndex={initialScrollIndex}
      />
      <ItemDetailPhotoViewerModal
        itemId={itemId}
        photos={photos}
        isVisible={isViewerVisible}
        currentIndex={viewerIndex}
        onChangeIndex={setViewerIndex}
        onDismiss={() => setIsViewerVisible(false)}
      />
    </>
  )
}
