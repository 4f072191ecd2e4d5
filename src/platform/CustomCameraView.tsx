/*
 * Wraps the camera view so that a parent drives it through a ref instead of props. The parent
 * calls `start`, `stop` and `takePhoto` on the handle, which pass the call on to the inner
 * `camera` ref. Readiness and mount errors come back through `onReady` and `onError`.
 */
import { type Ref, useImperativeHandle, useRef } from 'react'
import { Platform, type ViewProps } from 'react-native'
import { Logger } from '@/util/logger'
import {
  CameraView,
  cameraMountError,
  convertFlashMode,
  convertPosition,
  type FlashMode,
  type Position,
} from './camera'
import { type Picture, scalePicture } from './pictures'

export type CustomCameraHandle = { start: () => void; stop: () => void; takePhoto: () => Promise<Picture | undefined> }

type Props = Pick<ViewProps, 'style'> & {
  ref: Ref<CustomCameraHandle>
  flashMode?: FlashMode
  position?: Position
  /** On iOS a photo comes ready for use, at this size and quality. */
  maxPixelDimension: number
  quality: number
  onError?: (error: Error) => void
  onReady?: () => void
}

/** A camera that can be paused, and takes its photo without the shutter's animation. */
export function CustomCameraView(props: Props) {
  const { ref, flashMode, position, maxPixelDimension, quality, style, onError, onReady } = props
  const camera = useRef<CameraView>(null)

  // Without a dependency list the handle is rebuilt at each render, so `takePhoto` uses the
  // current size and quality. While no camera is mounted, `start` and `stop` do nothing and
  // `takePhoto` gives undefined.
  useImperativeHandle(ref, () => ({
    // A failure to resume or pause is only logged; it doesn't reach `onError`.
    start: () => void camera.current?.resumePreview().catch(Logger.warn),
    stop: () => void camera.current?.pausePreview().catch(Logger.warn),
    async takePhoto() {
      const photo = await camera.current?.takePictureAsync()
      // Other platforms get the photo as the camera made it, and both limits go unused.
      return photo && Platform.OS === 'ios' ? scalePicture(photo, maxPixelDimension, { compress: quality }) : photo
    },
  }))

  return (
    <CameraView
      ref={camera}
      facing={convertPosition(position)}
      flash={convertFlashMode(flashMode)}
      animateShutter={false}
      style={style}
      onCameraReady={onReady}
      onMountError={(failure) => onError?.(cameraMountError(failure))}
    />
  )
}
