import { useCallback, useEffect, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Platform, StatusBar, StyleSheet, View } from 'react-native'
import { manipulateImage } from '@/core/camera/manipulateImage'
import { ListActionToolbar } from '@/core/ui/bulk/ListActionToolbar'
import { CustomToastProvider } from '@/core/ui/toast/CustomToastProvider'
import { useToast } from '@/core/ui/toast/useToast'
import {
  CloseButton,
  colors,
  Icon,
  LoadingStateOverlay,
  Modal,
  Pressable,
  spacings,
  Text,
  TopAppBar,
  testIDs,
  ZeroState,
} from '@/design'
import { openAppSettings } from '@/platform/appSettings'
import { type LibraryAlbum, type LibraryPhoto, photoLibrary } from '@/platform/photoLibrary'
import type { Picture } from '@/platform/pictures'
import { Logger } from '@/util/logger'
import { useAppActiveEffect } from '@/util/useAppActiveEffect'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'
import { useBusyAction } from '@/util/useBusyAction'
import { PhotoLibraryAlbumList } from './PhotoLibraryAlbumList'
import { PhotoLibraryPhotoList } from './PhotoLibraryPhotoList'
import { PhotoLibraryContext, usePhotoLibraryContext } from './photoLibraryContext'

type Props = {
  maxCount?: number
  manipulate?: (photo: Picture) => Promise<Picture>
  onRequestClose: () => void
  onComplete: (photos: Picture[]) => void
}

const FIRST_ANDROID_WITH_PHOTO_PERMISSION = 33

export function PhotoLibraryModal({ visible, ...props }: Props & { visible: boolean }) {
  return (
    <Modal isVisible={visible} style={styles.screen} onBackButtonPress={props.onRequestClose}>
      {/* The black camera under it has a light one. */}
      <StatusBar barStyle="dark-content" />
      {/* The stack's toasts would lie under this modal. */}
      <CustomToastProvider>
        <PhotoLibrary {...props} />
      </CustomToastProvider>
    </Modal>
  )
}

function PhotoLibrary({ maxCount = 1, manipulate = manipulateImage, onRequestClose, onComplete }: Props) {
  const { t } = useTranslation()
  const { showToast } = useToast()
  const permission = useLibraryPermission()
  const processing = useBusyAction()
  const [selectedPhotos, setSelectedPhotos] = useState<LibraryPhoto[]>([])
  const [selectedAlbum, setSelectedAlbum] = useState<LibraryAlbum>()
  const [isAlbumVisible, setIsAlbumVisible] = useState(false)
  // Once the library was closed, the latest one delivers to nobody.
  const deliver = useAutoUpdatedRef(onComplete)

  const complete = (photos: LibraryPhoto[]) =>
    processing.run(async () => {
      try {
        const processed = await Promise.all(photos.map((photo) => manipulate(photo)))
        deliver.current(processed)
      } catch (error) {
        Logger.error(error)
        showToast(t('camera:photos-failed'))
      }
    })

  const selection = { selectedPhotos, selectedAlbum, isAlbumVisible, maxCount }
  return (
    <PhotoLibraryContext value={{ ...selection, setSelectedPhotos, setSelectedAlbum, setIsAlbumVisible, complete }}>
      <TopAppBar
        start={<CloseButton onPress={onRequestClose} />}
        title={(textProps) => (
          <Pressable
            accessibilityRole="button"
            disabled={permission !== 'granted'}
            style={styles.title}
            onPress={() => setIsAlbumVisible(true)}
          >
            <Text {...textProps} style={styles.shrink}>
              {selectedAlbum?.title ?? t('common:all')}
            </Text>
            <Icon kind={isAlbumVisible ? 'up_16' : 'down_16'} />
          </Pressable>
        )}
      />
      <View style={styles.content}>
        {permission === 'granted' && (
          <>
            <PhotoLibraryPhotoList />
            <PhotoLibraryAlbumList />
            <PhotoLibraryBottomActions />
          </>
        )}
        {permission === 'undetermined' && <LoadingStateOverlay />}
        {permission === 'denied' && <RequestPermission />}
      </View>
      {processing.isBusy && <LoadingStateOverlay />}
    </PhotoLibraryContext>
  )
}

/** Asked again on every return to the app, since the user may come from the settings, or from the system's question. */
function useLibraryPermission() {
  const [status, setStatus] = useState('undetermined')
  const isAsking = useRef(false)

  const ask = useCallback((isOpening: boolean) => {
    if (isAsking.current) return
    isAsking.current = true
    photoLibrary
      .requestPermissionsIfNeeded({ isOpening })
      .catch((error) => {
        Logger.warn('Failed to obtain permissions required by photo library.', { error })
        return 'denied'
      })
      .then((answer) => {
        isAsking.current = false
        setStatus(answer)
      })
  }, [])

  useEffect(() => ask(true), [ask])
  useAppActiveEffect(() => ask(false))
  return status
}

function RequestPermission() {
  const { t } = useTranslation()
  const isStorage = Platform.OS === 'android' && Platform.Version < FIRST_ANDROID_WITH_PHOTO_PERMISSION
  const name = t(isStorage ? 'camera:library-permission.name_storage' : 'camera:library-permission.name_photo')
  return (
    <ZeroState
      headline={t('camera:library-permission.title', { name })}
      ctaButtonProps={{ title: t('camera:library-permission.cta'), onPress: openAppSettings }}
    />
  )
}

function PhotoLibraryBottomActions() {
  const { t } = useTranslation()
  const { selectedPhotos, setSelectedPhotos, complete } = usePhotoLibraryContext()
  const ids = testIDs.cameraScreen.photoLibrary
  if (selectedPhotos.length === 0) return null
  return (
    <ListActionToolbar
      secondaryButtonProps={{
        title: t('common:deselect-all'),
        testID: ids.deselectAllButton.ID,
        onPress: () => setSelectedPhotos([]),
      }}
      primaryButtonProps={{
        title: `${t('common:done')} (${selectedPhotos.length})`,
        testID: ids.doneButton.ID,
        onPress: () => complete(selectedPhotos),
      }}
    />
  )
}

const styles = StyleSheet.create({
  screen: { backgroundColor: colors.white },
  title: { minHeight: 44, maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: spacings.micro },
  shrink: { flexShrink: 1 },
  content: { flex: 1, justifyContent: 'center' },
})
