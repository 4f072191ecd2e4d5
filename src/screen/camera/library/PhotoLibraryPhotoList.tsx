import { useCallback, useEffect, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { FlatList, StyleSheet } from 'react-native'
import { PHOTO_LIBRARY_PHOTO_NUMBER_OF_GRIDS } from '@/core/camera/cameraSettings'
import { DateFormat, useDateTimeFormat } from '@/core/format/dateTimeHooks'
import { NextPageFooter } from '@/core/ui/list/NextPageFooter'
import { useAlert } from '@/core/ui/useAlert'
import {
  BadgeCount,
  colors,
  ErrorScreenOverlay,
  Image,
  LoadingState,
  LoadingStateOverlay,
  Pressable,
  spacings,
  testIDs,
  useGrids,
  ZeroState,
} from '@/design'
import { type LibraryPhoto, photoLibrary } from '@/platform/photoLibrary'
import { Logger } from '@/util/logger'
import { usePhotoLibraryContext } from './photoLibraryContext'

const PAGE_SIZE = 30
const SPINNER_DELAY_MS = 200

export function PhotoLibraryPhotoList() {
  const { selectedAlbum, setSelectedPhotos } = usePhotoLibraryContext()
  const [changes, setChanges] = useState(0)

  useEffect(() => {
    const subscription = photoLibrary.onChange(() => {
      setSelectedPhotos([])
      setChanges((count) => count + 1)
    })
    return () => subscription.remove()
  }, [setSelectedPhotos])

  // A grid of its own for each album and each state of the library, so that a late page finds nobody to add it to.
  return <PhotoGrid key={`${selectedAlbum?.id} ${changes}`} album={selectedAlbum?.id} />
}

function PhotoGrid({ album }: { album?: string }) {
  const { t } = useTranslation()
  const columns = Math.round(useGrids().numItemsPerRow(PHOTO_LIBRARY_PHOTO_NUMBER_OF_GRIDS))
  const { photos, hasFailed, loadNextPage } = usePhotoList(album)

  if (!photos) {
    if (!hasFailed) return <LoadingStateOverlay />
    return <ErrorScreenOverlay ctaButtonProps={{ title: t('common:retry'), onPress: loadNextPage }} />
  }
  if (photos.length === 0) return <ZeroState headline={t('camera:no-photos')} />
  return (
    <FlatList
      key={columns}
      data={photos}
      numColumns={columns}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => <PhotoLibraryPhoto photo={item} columns={columns} />}
      ListFooterComponent={hasFailed ? <NextPageFooter hasFailed onRetry={loadNextPage} /> : undefined}
      onEndReachedThreshold={10}
      onEndReached={loadNextPage}
    />
  )
}

function usePhotoList(album: string | undefined) {
  const [photos, setPhotos] = useState<LibraryPhoto[]>()
  const [hasFailed, setHasFailed] = useState(false)
  const paging = useRef<{ canLoad: boolean; after?: string }>({ canLoad: true })

  const loadNextPage = useCallback(async () => {
    const { canLoad, after } = paging.current
    if (!canLoad) return
    paging.current.canLoad = false
    setHasFailed(false)
    try {
      const page = await photoLibrary.getPhotos({ first: PAGE_SIZE, after, album })
      paging.current = { canLoad: page.hasNextPage, after: page.endCursor }
      setPhotos((held = []) => [...held, ...page.assets])
    } catch (error) {
      Logger.warn(error)
      paging.current.canLoad = true
      setHasFailed(true)
    }
  }, [album])

  useEffect(() => void loadNextPage(), [loadNextPage])
  return { photos, hasFailed, loadNextPage }
}

function PhotoLibraryPhoto({ photo, columns }: { photo: LibraryPhoto; columns: number }) {
  const { t } = useTranslation()
  const { formatDate } = useDateTimeFormat()
  const { showAlert } = useAlert()
  const { selectedPhotos, maxCount, setSelectedPhotos, complete } = usePhotoLibraryContext()
  const [load, setLoad] = useState<'quick' | 'slow' | 'ended'>('quick')
  const place = selectedPhotos.findIndex(({ id }) => id === photo.id) + 1

  useEffect(() => {
    if (load !== 'quick') return
    const timer = setTimeout(() => setLoad('slow'), SPINNER_DELAY_MS)
    return () => clearTimeout(timer)
  }, [load])

  function choose() {
    if (maxCount === 1) return complete([photo])
    if (place > 0) return setSelectedPhotos(selectedPhotos.filter(({ id }) => id !== photo.id))
    if (selectedPhotos.length < maxCount) return setSelectedPhotos([...selectedPhotos, photo])
    showAlert({
      title: t('camera:max-photo-reached.title'),
      message: t('camera:max-photo-reached.body', { count: maxCount }),
    })
  }

  return (
    <Pressable
      role="checkbox"
      aria-label={t('camera:library-photo', {
        day: formatDate(photo.creationTime, DateFormat.NAMED_MONTH_AND_DAY),
        time: formatDate(photo.creationTime, DateFormat.HOUR_AND_MINUTE),
      })}
      aria-checked={place > 0}
      aria-busy={load === 'slow'}
      testID={testIDs.cameraScreen.photoLibrary.photoTile.ID}
      style={[styles.tile, { width: `${100 / columns}%` }]}
      onPress={choose}
    >
      <Image
        source={{ uri: photo.uri }}
        urlTemplate="none"
        style={styles.picture}
        onLoad={() => setLoad('ended')}
        onError={() => setLoad('ended')}
      />
      {load === 'slow' && <LoadingState size="small" style={StyleSheet.absoluteFill} />}
      <BadgeCount isOverlay count={place} style={styles.badge} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  tile: { aspectRatio: 1, padding: 1 },
  picture: { flex: 1, backgroundColor: colors.ultraLightGray },
  badge: { position: 'absolute', top: spacings.tiny, end: spacings.tiny, backgroundColor: colors.primary },
})
