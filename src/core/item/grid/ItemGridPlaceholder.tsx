import { StyleSheet, View } from 'react-native'
import { colors, useFullBleedGrids } from '@/design'
import { arrayOfSize } from '@/util/lists'

/** Pale blocks exactly where the photos will stand, so that nothing jumps when they arrive. */
export function ItemGridPlaceholder() {
  const { width, numItemsPerRow, windowDimensions, gutter, margin } = useFullBleedGrids()
  const size = { width: width(), height: width() }
  const count = numItemsPerRow() * Math.floor(windowDimensions.height / size.height)
  return (
    <View
      role="progressbar"
      style={[styles.blocks, { gap: gutter, paddingHorizontal: margin, paddingTop: gutter / 2 }]}
    >
      {arrayOfSize(count).map((index) => (
        <View key={index} style={[styles.block, size]} />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  blocks: { flexDirection: 'row', flexWrap: 'wrap' },
  block: { borderRadius: 2, backgroundColor: colors.paperWhite },
})
