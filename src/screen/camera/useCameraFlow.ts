import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { updateIsCompressingImages } from './cameraSlice'
import { useCameraConfig } from './useCameraConfig'
import { useOpenPhotoPicker } from './useOpenPhotoPicker'

export type CameraFlow = ReturnType<typeof useCameraFlow>

/** The way of a photo from the camera or the library, through the review, to the place that asked for it. */
export function useCameraFlow() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { showToast } = useToast()
  const { index, maxPhotoLimit } = useAppRouteParams('Camera') ?? {}
  const config = useCameraConfig(index)
  const { openPhotoPicker, legacyPhotoPickerComponent } = useOpenPhotoPicker()
  const isCompressing = useAppSelector((state) => state.camera.isCompressingImages)
  const [pictureUri, setPictureUri] = useState(config.replacedUri)

  const setCompressing = (isCompressingImages: boolean) => dispatch(updateIsCompressingImages({ isCompressingImages }))

  function close() {
    if (navigation.isFocused()) navigation.goBack()
  }

  function approve() {
    // A second press arrives while the screen slides away.
    if (!pictureUri || !navigation.isFocused()) return
    config.onApproveSingleImage?.(pictureUri)
    close()
  }

  function openImageLibrary() {
    const room = maxPhotoLimit || config.maxNumberOfPhotos - (config.currentNumberOfPhotos ?? 0)
    let isSeveral = false

    openPhotoPicker({
      maxCount: config.replacedUri ? 1 : Math.max(1, room),
      useOSPhotoPickerIfAvailable: config.useOSPhotoPickerIfAvailable,
      onSelectImages(uris) {
        setCompressing(true)
        isSeveral = uris.length > 1
        if (isSeveral) close()
      },
      onCompressedImages({ images, partiallyFailed }) {
        setCompressing(false)
        if (partiallyFailed) showToast(t(images.length > 0 ? 'camera:some-photos-failed' : 'camera:photos-failed'))
        if (images.length === 0) return
        if (isSeveral) config.onSelectMultipleLibraryImages?.(images)
        else setPictureUri(images[0])
      },
      onError() {
        setCompressing(false)
        showToast(t('camera:photos-failed'))
      },
    })
  }

  return {
    config,
    pictureUri,
    isCompressing,
    legacyPhotoPickerComponent,
    setPictureUri,
    approve,
    close,
    openImageLibrary,
  }
}
