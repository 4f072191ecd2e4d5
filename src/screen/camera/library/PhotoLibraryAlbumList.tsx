import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native'
import { BottomSheet } from '@/core/ui/sheet/BottomSheet'
import { colors, Icon, Image, ListDivider, ListItem, PlatformPressable, spacings, Text } from '@/design'
import { type LibraryAlbum, type LibraryPhoto, photoLibrary } from '@/platform/photoLibrary'
import { Logger } from '@/util/logger'
import { usePhotoLibraryContext } from './photoLibraryContext'

type AlbumRow = { album?: LibraryAlbum; thumbnail?: LibraryPhoto; totalCount: number }

export function PhotoLibraryAlbumList() {
  const { t } = useTranslation()
  const { height } = useWindowDimensions()
  const { isAlbumVisible, setIsAlbumVisible } = usePhotoLibraryContext()
  const [rows, setRows] = useState<AlbumRow[]>([])

  useEffect(() => void loadAlbumRows().then(setRows, Logger.warn), [])

  return (
    <BottomSheet
      isVisible={isAlbumVisible}
      title={t('camera:select-album')}
      noPadding
      onClose={() => setIsAlbumVisible(false)}
    >
      <FlatList
        data={rows}
        bounces={false}
        keyExtractor={({ album }) => album?.id ?? 'all'}
        renderItem={({ item }) => <PhotoLibraryAlbum {...item} />}
        ItemSeparatorComponent={ListDivider}
        style={{ maxHeight: height / 3 }}
      />
    </BottomSheet>
  )
}

async function loadAlbumRows() {
  const albums = await photoLibrary.getAlbums().catch(() => [])
  const rows = await Promise.all(
    [undefined, ...albums.filter(({ assetCount }) => assetCount > 0)].map(async (album): Promise<AlbumRow> => {
      const { assets, totalCount } = await photoLibrary.getPhotos({ first: 1, album: album?.id })
      return { album, thumbnail: assets[0], totalCount }
    }),
  )
  // An album's own count includes its videos.
  return rows.filter(({ album, thumbnail }) => !album || thumbnail)
}

function PhotoLibraryAlbum({ album, thumbnail, totalCount }: AlbumRow) {
  const { t } = useTranslation()
  const { selectedAlbum, setSelectedAlbum, setIsAlbumVisible } = usePhotoLibraryContext()
  const isSelected = album?.id === selectedAlbum?.id

  function choose() {
    setSelectedAlbum(album)
    setIsAlbumVisible(false)
  }

  return (
    <PlatformPressable aria-selected={isSelected} onPress={choose}>
      <ListItem
        style={styles.row}
        startContent={<Image source={{ uri: thumbnail?.uri }} urlTemplate="none" style={styles.thumbnail} />}
        bodyContent={
          <View>
            <Text typography="p2">{album?.title ?? t('common:all')}</Text>
            <Text typography="p5" color="mediumGray">
              {totalCount}
            </Text>
          </View>
        }
        endContent={isSelected && <Icon kind="checkmark_24" color={colors.primary} />}
      />
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  row: { paddingVertical: spacings.tiny },
  thumbnail: { width: 52, height: 52, borderRadius: 4, backgroundColor: colors.ultraLightGray },
})
