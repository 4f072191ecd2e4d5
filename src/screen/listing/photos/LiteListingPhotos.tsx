import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { colors, spacings, useGrids } from '@/design'
import { useListingForm } from '../hooks/useListingForm'
import { Add } from './PhotoCells'
import { SortablePhotos } from './SortablePhotos'

const CELL_COLUMNS = 5

export function LiteListingPhotos({ setScrollEnabledState }: { setScrollEnabledState: (isEnabled: boolean) => void }) {
  const grids = useGrids()
  const hasPhotos = useListingForm((form) => form.photos.length > 0)
  const [isDragging, setIsDragging] = useState(false)
  const side = grids.width(CELL_COLUMNS)
  const inset = { paddingHorizontal: grids.margin, paddingVertical: spacings.tiny }

  function onDraggingChange(isNow: boolean) {
    setIsDragging(isNow)
    setScrollEnabledState(!isNow)
  }

  if (!hasPhotos) {
    return (
      <View style={inset}>
        <Add style={[styles.add, { height: side }]} />
      </View>
    )
  }
  return (
    <ScrollView
      horizontal
      scrollEnabled={!isDragging}
      alwaysBounceHorizontal={false}
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
      contentContainerStyle={inset}
    >
      <SortablePhotos
        layout={{ rows: 1, rowHeight: side }}
        cellStyle={{ width: side, height: side }}
        addStyle={styles.add}
        onDraggingChange={onDraggingChange}
      />
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0 },
  add: { borderStyle: 'dashed', borderColor: colors.lightGray, backgroundColor: colors.paperWhite },
})
