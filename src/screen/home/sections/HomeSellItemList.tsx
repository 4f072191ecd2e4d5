/*
 * Shows a carousel of item groups, each a collage of up to three photos over a name, and opens a
 * search when a group is tapped. The server content carries item ids only, so the photos are read
 * from the items in the store, and a group redraws when they arrive there.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { shallowEqual } from 'react-redux'
import { useAppSelector } from '@/core/store/hooks'
import { Carousel } from '@/core/ui/Carousel'
import { Frame, Image, PlatformPressable, spacings, Text, useGrids } from '@/design'
import type { api } from '@/schema/api'
import { useOpenHomeSearch } from '../hooks/useOpenHomeSearch'
import { HomeContentWrapper } from './HomeContentWrapper'

/**
 * Used for both the carousel's columns and the width of a group, which have to agree.
 */
const GROUP_COLUMNS = 8

export function HomeSellItemList({ content }: { content: api.HomeSellItemListContent }) {
  const width = useGrids().width(GROUP_COLUMNS)
  return (
    <HomeContentWrapper title={content.title}>
      <Carousel
        columns={GROUP_COLUMNS}
        data={content.items}
        contentContainerStyle={styles.row}
        renderItem={({ item }) => <HomeItemGroup itemGroup={item} style={{ width }} />}
      />
    </HomeContentWrapper>
  )
}

function HomeItemGroup({ itemGroup, style }: { itemGroup: api.HomeSellItemGroup; style: StyleProp<ViewStyle> }) {
  const openSearch = useOpenHomeSearch()
  // Ids with no loaded item or no photo drop out, and later photos move up: if the second of three
  // is missing, the third takes its place and the last slot stays empty. The selector builds a new
  // array on each run, so without shallowEqual every store change would redraw the group.
  const [first, second, third] = useAppSelector(
    (state) => itemGroup.displayItemIds.flatMap((id) => state.entity.items[id]?.photoUrl || []),
    shallowEqual,
  )
  return (
    <Frame style={style}>
      <PlatformPressable useForeground onPress={() => openSearch(itemGroup.Criteria)}>
        <View style={styles.collage}>
          <Photo uri={first} share={2} />
          <View style={styles.smallPhotos}>
            <Photo uri={second} share={1} />
            <Photo uri={third} share={1} />
          </View>
        </View>
        <Text typography="h5" style={styles.name}>
          {itemGroup.displayName}
        </Text>
      </PlatformPressable>
    </Frame>
  )
}

/**
 * The box keeps its flex share even without a photo, so the collage holds its shape while items
 * load.
 */
function Photo({ uri, share }: { uri: string | undefined; share: number }) {
  return (
    <View style={{ flex: share }}>
      {uri && <Image source={{ uri }} urlTemplate="thumbnail" style={StyleSheet.absoluteFill} />}
    </View>
  )
}

/**
 * With a width of 301 the gap leaves 300, split 2 to 1 into 200 and 100.
 */
const styles = StyleSheet.create({
  row: { paddingVertical: spacings.tiny },
  collage: { flexDirection: 'row', gap: 1, aspectRatio: 3 / 2 },
  smallPhotos: { flex: 1, gap: 1 },
  name: { padding: spacings.xxSmall },
})
