/*
 * Takes a photo or picks one from the library, then lets the user edit, retake or approve it. The
 * flow object holds the picture's address, and that alone decides the view: with one the review is
 * shown, without one the live camera or, if permission is denied, a warning. Capturing and
 * cropping both end by setting the address, and retaking clears it. The loading overlay and the
 * photo picker are drawn beside these views, so they outlast a change from one to another.
 */
import { type ReactNode, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { CameraChrome, CameraFailure, LabeledIconButton, ShutterButton } from '@/core/camera/CameraChrome'
import { CameraContainer, type CameraContainerHandle } from '@/core/camera/CameraContainer'
import { CameraWarningContent } from '@/core/camera/CameraWarningContent'
import { CAMERA_OVERLAY_BACKGROUND_COLOR } from '@/core/camera/cameraSettings'
import { useCalculatedCameraSizes } from '@/core/camera/useCalculatedCameraSizes'
import { useCameraFlashIcon } from '@/core/camera/useCameraFlashIcon'
import { CameraPermissionStatus, useManageCameraPermission } from '@/core/camera/useManageCameraPermission'
import { useToast } from '@/core/ui/toast/useToast'
import { Image, LoadingState, LoadingStateOverlay, testIDs } from '@/design'
import { type FlashMode, Position } from '@/platform/camera'
import { Logger } from '@/util/logger'
import { useBusyAction } from '@/util/useBusyAction'
import { PhotoEditor } from './editor/PhotoEditor'
import { type CameraFlow, useCameraFlow } from './useCameraFlow'

const ids = testIDs.cameraScreen

export function CameraScreen() {
  const flow = useCameraFlow()
  const { permissionStatus } = useManageCameraPermission()
  const flash = useCameraFlashIcon(flow.config.icon)
  // Kept here and not in LiveCamera, which unmounts during a review; a retake therefore opens the
  // same camera again.
  const [cameraPosition, setCameraPosition] = useState<Position>(Position.BACK)

  // The picture is checked before the permission, so one that is already there can be reviewed
  // even when the camera is denied.
  return (
    <>
      {flow.pictureUri ? (
        <PhotoReview flow={flow} pictureUri={flow.pictureUri} />
      ) : permissionStatus === CameraPermissionStatus.DENIED ? (
        <CameraWarningContent onClose={flow.close} onOpenLibrary={flow.openImageLibrary} />
      ) : (
        <LiveCamera
          flow={flow}
          permissionStatus={permissionStatus}
          position={cameraPosition}
          {...flash}
          onFlip={() => setCameraPosition(cameraPosition === Position.BACK ? Position.FRONT : Position.BACK)}
        />
      )}
      {flow.isCompressing && <LoadingStateOverlay />}
      {flow.legacyPhotoPickerComponent}
    </>
  )
}

/**
 * What LiveCamera does not take out by name (permission, position and flash mode) is passed on to
 * the camera container, so a prop added here reaches it too.
 */
type LiveProps = {
  flow: CameraFlow
  permissionStatus: CameraPermissionStatus
  position: Position
  flashMode: FlashMode
  flashIconButton: ReactNode
  onFlip: () => void
}

function LiveCamera({ flow, flashIconButton, onFlip, ...cameraProps }: LiveProps) {
  const { t } = useTranslation()
  const { showToast } = useToast()
  const { height, aspectRatio, cameraRatio } = useCalculatedCameraSizes()
  const cameraRef = useRef<CameraContainerHandle>(null)
  // The shutter works in 'ready' alone. Each mount begins at 'starting', so after a retake the
  // camera must report ready again.
  const [status, setStatus] = useState<'starting' | 'ready' | 'failed'>('starting')
  // While a capture runs, the loading state takes the place of all three buttons, so nobody can
  // flip, open the library or shoot again in the middle of it.
  const capture = useBusyAction()
  const { icon } = flow.config

  const takePhotoAsync = () =>
    capture.run(async () => {
      try {
        // Setting the address makes CameraScreen swap this view for the review. If the camera is
        // not mounted, the value is undefined and the live view stays.
        flow.setPictureUri((await cameraRef.current?.takePhoto())?.uri)
      } catch (error) {
        // A failed capture leaves the status alone, so the shutter comes back for another try.
        Logger.error(error)
        showToast(t('camera:capture-failed'))
      }
    })

  // Unlike a failed capture, this disables the shutter and covers the preview with the failure
  // notice. The library button keeps working.
  function onError(error: Error) {
    Logger.warn(error)
    setStatus('failed')
  }

  const buttons = (
    <>
      <LabeledIconButton
        title={t('camera:library')}
        iconKind={icon.library}
        testID={ids.libraryButton.ID}
        onPress={flow.openImageLibrary}
      />
      <ShutterButton iconKind={icon.capture} disabled={status !== 'ready'} onPress={takePhotoAsync} />
      <LabeledIconButton
        title={t('camera:flip')}
        iconKind={icon.flip}
        accessibilityLabel={t('accessibility:flip-camera')}
        onPress={onFlip}
      />
    </>
  )

  return (
    <CameraChrome topEnd={flashIconButton} buttons={capture.isBusy ? <LoadingState /> : buttons} onClose={flow.close}>
      <View style={{ height, aspectRatio }}>
        <CameraContainer
          {...cameraProps}
          ref={cameraRef}
          ratio={cameraRatio}
          style={styles.fill}
          onReady={() => setStatus('ready')}
          onError={onError}
        />
        <Overlay />
        {status === 'failed' && <CameraFailure />}
      </View>
    </CameraChrome>
  )
}

/** Marks the square that lists show of a photo. */
function Overlay() {
  // The bands share equally the height that the full-width square leaves: in a view 300 wide and
  // 400 high, each gets 50. Touches pass through to what lies below.
  return (
    <View style={styles.overlay}>
      <View style={styles.band} />
      <View style={styles.square} />
      <View style={styles.band} />
    </View>
  )
}

function PhotoReview({ flow, pictureUri }: { flow: CameraFlow; pictureUri: string }) {
  const { t } = useTranslation()
  // Stays local, since the editor matters only while this picture is under review.
  const [isEditorOpen, setOpenPhotoEditor] = useState(false)
  const { icon } = flow.config

  // Retake clears the address, which unmounts this review and brings the camera back.
  const buttons = (
    <>
      <LabeledIconButton
        title={t('camera:edit')}
        iconKind={icon.edit}
        testID={ids.photoPreview.editButton.ID}
        onPress={() => setOpenPhotoEditor(true)}
      />
      <LabeledIconButton
        title={t('camera:retake')}
        iconKind={icon.retake}
        testID={ids.photoPreview.retakeButton.ID}
        onPress={() => flow.setPictureUri(undefined)}
      />
      <LabeledIconButton
        title={t('camera:approve')}
        iconKind={icon.done}
        testID={ids.photoPreview.usePhotoButton.ID}
        onPress={flow.approve}
      />
    </>
  )

  return (
    <CameraChrome buttons={buttons} onClose={flow.close}>
      <Image
        source={{ uri: pictureUri }}
        urlTemplate="none"
        contentFit="contain"
        accessibilityLabel={t('camera:your-photo')}
        style={StyleSheet.absoluteFill}
      />
      <PhotoEditor
        isVisible={isEditorOpen}
        pictureUri={pictureUri}
        onClosePhotoEditor={() => setOpenPhotoEditor(false)}
        onImageCrop={({ uri }) => {
          // The cropped picture takes the place of the one under review, so opening the editor
          // again starts from the crop and not from the first photo.
          flow.setPictureUri(uri)
          setOpenPhotoEditor(false)
        }}
      />
    </CameraChrome>
  )
}

/**
 * `inset: 0` stretches the overlay over the preview, which gives the two flexible bands a height
 * to share.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  overlay: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  band: { flex: 1, backgroundColor: CAMERA_OVERLAY_BACKGROUND_COLOR },
  square: { width: '100%', aspectRatio: 1 },
})
