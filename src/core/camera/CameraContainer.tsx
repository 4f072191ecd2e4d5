import { type Ref, useEffect, useImperativeHandle, useRef } from 'react'
import { Platform, type ViewProps } from 'react-native'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { type CustomCameraHandle, CustomCameraView } from '@/platform/CustomCameraView'
import {
  CameraView,
  cameraMountError,
  convertFlashMode,
  convertPosition,
  type FlashMode,
  type Position,
} from '@/platform/camera'
import type { Picture } from '@/platform/pictures'
import { illegalState, throwError } from '@/util/illegalState'
import { withTimeout } from '@/util/withTimeout'
import { IMAGE_COMPRESSION, MAX_IMAGE_DIMENSION, PHOTO_CAPTURE_MAX_DURATION } from './cameraSettings'
import { manipulateImage } from './manipulateImage'
import { CameraPermissionStatus } from './useManageCameraPermission'

export type CameraContainerHandle = { start: () => void; stop: () => void; takePhoto: () => Promise<Picture> }

type Props = Pick<ViewProps, 'style'> & {
  ref: Ref<CameraContainerHandle>
  permissionStatus: CameraPermissionStatus
  position?: Position
  flashMode?: FlashMode
  ratio?: '4:3' | '1:1'
  onError?: (error: Error) => void
  onReady?: () => void
}

const useIsCustomCameraEnabled = () => useExperiment('app-custom-camera-module') >= BaseExperimentVariant.EXPERIMENT

export function CameraContainer(props: Props) {
  return useIsCustomCameraEnabled() ? <CustomCamera {...props} /> : <StandardCamera {...props} />
}

function StandardCamera({ ref, permissionStatus, position, flashMode, onError, onReady, ...viewProps }: Props) {
  const camera = useRef<CameraView>(null)

  useImperativeHandle(ref, () => ({
    start() {},
    stop: () => camera.current?.stopRecording(),
    async takePhoto() {
      const photo = await withTimeout(camera.current?.takePictureAsync(), PHOTO_CAPTURE_MAX_DURATION, noPhoto())
      return manipulateImage(photo ?? throwError(noPhoto()))
    },
  }))

  if (permissionStatus !== CameraPermissionStatus.GRANTED) return null
  return (
    <CameraView
      {...viewProps}
      ref={camera}
      facing={convertPosition(position)}
      flash={convertFlashMode(flashMode)}
      // "on" would focus once and then lock.
      autofocus="off"
      onCameraReady={onReady}
      onMountError={(failure) => onError?.(cameraMountError(failure))}
    />
  )
}

function CustomCamera({ ref, permissionStatus, ratio: _, ...props }: Props) {
  const camera = useRef<CustomCameraHandle>(null)
  const isGranted = permissionStatus === CameraPermissionStatus.GRANTED
  const isIOS = Platform.OS === 'ios'

  useEffect(() => {
    if (isGranted && isIOS) camera.current?.start()
  }, [isGranted, isIOS])

  useImperativeHandle(ref, () => ({
    start: () => camera.current?.start(),
    stop: () => camera.current?.stop(),
    async takePhoto() {
      const photo = await withTimeout(camera.current?.takePhoto(), PHOTO_CAPTURE_MAX_DURATION, noPhoto())
      if (!photo?.width || !photo.height) throw noPhoto()
      return isIOS ? photo : manipulateImage(photo)
    },
  }))

  if (!isGranted && !isIOS) return null
  return (
    <CustomCameraView {...props} ref={camera} maxPixelDimension={MAX_IMAGE_DIMENSION} quality={IMAGE_COMPRESSION} />
  )
}

const noPhoto = () => illegalState('CameraContainer.tsx')
