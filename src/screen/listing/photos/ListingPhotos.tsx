import { View } from 'react-native'
import { MAX_NUMBER_OF_LISTING_PHOTOS } from '@/core/listing/listingLimits'
import { spacings, useGrids } from '@/design'
import { SortablePhotos } from './SortablePhotos'

type Props = { isAddMorePhotos?: boolean; setScrollEnabledState?: (isEnabled: boolean) => void }

const CELL_COLUMNS = 3

export function ListingPhotos({ isAddMorePhotos = false, setScrollEnabledState }: Props) {
  const grids = useGrids()
  const columns = grids.numItemsPerRow(CELL_COLUMNS)
  return (
    <View style={{ paddingHorizontal: grids.margin, zIndex: 1 }}>
      <SortablePhotos
        layout={{ columns }}
        fillTo={isAddMorePhotos ? MAX_NUMBER_OF_LISTING_PHOTOS : columns}
        rowGap={isAddMorePhotos ? spacings.small : undefined}
        isAddMorePhotos={isAddMorePhotos}
        cellStyle={{ height: grids.width(CELL_COLUMNS) }}
        onDraggingChange={(isDragging) => setScrollEnabledState?.(!isDragging)}
      />
    </View>
  )
}
