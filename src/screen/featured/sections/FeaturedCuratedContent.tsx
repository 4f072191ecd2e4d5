import { useMemo } from 'react'
import { StyleSheet, View } from 'react-native'
import { NUMBER_OF_DS_GRID_COLUMNS } from '@/core/item/tile/GridItemListRow'
import { useDeepLinking } from '@/core/links/useDeepLinking'
import { Carousel } from '@/core/ui/Carousel'
import {
  Frame,
  Image,
  PlatformPressable,
  SectionTitle,
  spacings,
  Text,
  TextButton,
  typographies,
  useGrids,
  usePixelRatioFontScale,
} from '@/design'
import type { api } from '@/schema/api'
import { splitArray } from '@/util/lists'
import { useOpenSearch } from './useOpenSearch'

const BORDER_WIDTH = 1
const PICTURE_HEIGHT = 76

type Props = { content: api.FeaturedCuratedContentList; trackItemTap: () => void; trackMoreTap: () => void }

export function FeaturedCuratedContent({ content, trackItemTap, trackMoreTap }: Props) {
  const { handle } = useDeepLinking('FeaturedCuratedContent')
  const openSearch = useOpenSearch(trackItemTap)
  const { gutter, width } = useGrids()
  const columnWidth = width(NUMBER_OF_DS_GRID_COLUMNS)
  const length = columnWidth + gutter
  const height = useContentItemStackHeight(BORDER_WIDTH, gutter)
  const columns = useMemo(() => splitArray(content.items, 2), [content.items])

  function openMore() {
    handle(content.ctaButtonLink)
    trackMoreTap()
  }

  return (
    <View>
      <SectionTitle
        title={content.title}
        option={<TextButton kind="text" size="small" omitPadding title={content.ctaButtonText} onPress={openMore} />}
      />
      <Carousel
        data={columns}
        initialNumToRender={4}
        maxToRenderPerBatch={5}
        getItemLayout={(_, index) => ({ length, offset: length * index, index })}
        style={[styles.row, { height }]}
        renderItem={({ item: tiles }) => (
          <View style={{ gap: gutter, width: columnWidth }}>
            {tiles.map((tile, position) => (
              <CuratedTile key={position} tile={tile} onPress={() => openSearch(tile.criteria)} />
            ))}
          </View>
        )}
      />
    </View>
  )
}

function useContentItemStackHeight(borderWidth: number, gutter: number) {
  const name = typographies.h6.lineHeight * usePixelRatioFontScale() + 2 * spacings.xSmall
  return 2 * (2 * borderWidth + PICTURE_HEIGHT + name) + gutter
}

function CuratedTile({ tile, onPress }: { tile: api.FeaturedCuratedContent; onPress: () => void }) {
  return (
    <Frame>
      <PlatformPressable useForeground disabled={!tile.criteria} onPress={onPress}>
        <Image source={{ uri: tile.imageUrl }} urlTemplate="thumbnail" style={styles.picture} />
        <Text typography="h6" numberOfLines={1} style={styles.name}>
          {tile.displayName}
        </Text>
      </PlatformPressable>
    </Frame>
  )
}

const styles = StyleSheet.create({
  row: { marginVertical: spacings.tiny },
  picture: { width: '100%', height: PICTURE_HEIGHT },
  name: { marginVertical: spacings.xSmall, marginHorizontal: spacings.tiny, textAlign: 'center' },
})
