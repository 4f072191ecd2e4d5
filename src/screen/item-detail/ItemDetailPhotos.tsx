import { View } from 'react-native'
import { makeSelectItemPhotos, useItemSelector } from '@/core/item/itemSelectors'
import { ProgressiveLoadingImage } from '@/design'
import { usePhotoSize } from './hooks/usePageMeasures'
import { ItemDetailStatusBanner } from './ItemDetailStatusBanner'

export function ItemDetailPhotos({ itemId }: { itemId: string }) {
  const [uri] = useItemSelector(makeSelectItemPhotos, itemId)
  const size = usePhotoSize()
  return (
    <View style={size}>
      {uri && <ProgressiveLoadingImage uri={uri} style={size} />}
      <ItemDetailStatusBanner itemId={itemId} />
    </View>
  )
}
