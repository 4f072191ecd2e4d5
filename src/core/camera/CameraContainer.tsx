/*
 * Shows a camera preview and gives the parent a handle to start it, stop it and take a photo.
 * CameraContainer picks one of two implementations from an experiment and mounts it only once
 * permission is granted, so the parent's ref has no handle before that. Both implementations fill
 * the same CameraContainerHandle. Each takePhoto races the native capture against a time limit and
 * either resolves to a picture or rejects with the same illegal-state error.
 */
import { type Ref, useImperativeHandle, useRef } from 'react'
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

type CameraProps = Pick<ViewProps, 'style'> & {
  ref: Ref<CameraContainerHandle>
  position?: Position
  flashMode?: FlashMode
  ratio?: '4:3' | '1:1'
  onError?: (error: Error) => void
  onReady?: () => void
}

type Props = CameraProps & { permissionStatus: CameraPermissionStatus }

/**
 * The comparison is >=, so a variant ranked above EXPERIMENT also turns the custom camera on.
 */
const useIsCustomCameraEnabled = () => useExperiment('app-custom-camera-module') >= BaseExperimentVariant.EXPERIMENT

export function CameraContainer({ permissionStatus, ...props }: Props) {
  // Read before the early return, because React needs the same hooks on each render, also when
  // permissionStatus changes to granted.
  const isCustomCameraEnabled = useIsCustomCameraEnabled()
  // iOS sets up its photo output only while mounting, and only with permission.
  if (permissionStatus !== CameraPermissionStatus.GRANTED) return null
  return isCustomCameraEnabled ? <CustomCamera {...props} /> : <StandardCamera {...props} />
}

function StandardCamera({ ref, position, flashMode, onError, onReady, ...viewProps }: CameraProps) {
  const camera = useRef<CameraView>(null)

  // No dependency list, so the handle is rebuilt on each render. Its methods read camera.current
  // when called, which makes a call on an unmounted view do nothing or end as a missing photo.
  useImperativeHandle(ref, () => ({
    start() {},
    stop: () => camera.current?.stopRecording(),
    async takePhoto() {
      // The noPhoto() argument is evaluated before the wait begins, while the one on the next line
      // covers a capture that ends without a result.
      const photo = await withTimeout(camera.current?.takePictureAsync(), PHOTO_CAPTURE_MAX_DURATION, noPhoto())
      return manipulateImage(photo ?? throwError(noPhoto()))
    },
  }))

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

/**
 * The ratio is taken out here so that it doesn't reach CustomCameraView with the other props.
 */
function CustomCamera({ ref, ratio: _, ...props }: CameraProps) {
  const camera = useRef<CustomCameraHandle>(null)

  useImperativeHandle(ref, () => ({
    start: () => camera.current?.start(),
    stop: () => camera.current?.stop(),
    async takePhoto() {
      const photo = await withTimeout(camera.current?.takePhoto(), PHOTO_CAPTURE_MAX_DURATION, noPhoto())
      // A width or height of 0 counts as no photo, just like a missing result.
      if (!photo?.width || !photo.height) throw noPhoto()
      // On iOS the picture is returned as it came, the view having received the size limit and
      // quality as props. Other platforms still scale it here.
      return Platform.OS === 'ios' ? photo : manipulateImage(photo)
    },
  }))

  return (
    <CustomCameraView {...props} ref={camera} maxPixelDimension={MAX_IMAGE_DIMENSION} quality={IMAGE_COMPRESSION} />
  )
}

const noPhoto = () => illegalState('CameraContainer.tsx')
