import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { CameraChrome, CameraFailure, LabeledIconButton, ShutterButton } from '@/core/camera/CameraChrome'
import { CameraContainer, type CameraContainerHandle } from '@/core/camera/CameraContainer'
import { CameraWarningContent } from '@/core/camera/CameraWarningContent'
import { CAMERA_OVERLAY_BACKGROUND_COLOR, cameraIcons } from '@/core/camera/cameraSettings'
import { useCameraFlashIcon } from '@/core/camera/useCameraFlashIcon'
import { CameraPermissionStatus, useManageCameraPermission } from '@/core/camera/useManageCameraPermission'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { Pressable, spacings, Text } from '@/design'
import type { api } from '@/schema/api'
import { illegalState, throwError } from '@/util/illegalState'
import { Logger } from '@/util/logger'
import { useBusyAction } from '@/util/useBusyAction'
import { useIsMountedRef } from '@/util/useIsMountedRef'
import { useItemAuthenticationContext } from './itemAuthenticationContext'
import { uploadAuthenticationPhoto } from './itemAuthenticationOperations'
import {
  activateNextPhotoType,
  deletePhoto,
  getItemAssessmentPhotoTypes,
  selectEntries,
  setActivePhotoTypeId,
  setPhotoIsUploading,
} from './itemAuthenticationSlice'
import { PhotoTypeThumbnail } from './PhotoTypeThumbnail'

export function ItemAuthenticationCameraScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { permissionStatus } = useManageCameraPermission()
  const { flashMode, flashIconButton } = useCameraFlashIcon(cameraIcons)
  const { camera, photoTypes, wantedType, isCapturing, takePhotoAsync } = useCapture()
  const [status, setStatus] = useState<'starting' | 'ready' | 'failed'>('starting')
  const [isGuidanceShown, setIsGuidanceShown] = useState(true)
  const close = () => navigation.isFocused() && navigation.goBack()

  if (permissionStatus === CameraPermissionStatus.DENIED) return <CameraWarningContent onClose={close} />

  function shoot() {
    setIsGuidanceShown(false)
    takePhotoAsync()
  }

  const buttons = (
    <>
      <View style={styles.balance} />
      <ShutterButton
        iconKind={cameraIcons.capture}
        disabled={status !== 'ready' || isCapturing || !wantedType}
        onPress={shoot}
      />
      <LabeledIconButton title={t('camera:done')} iconKind={cameraIcons.done} disabled={isCapturing} onPress={close} />
    </>
  )

  return (
    <CameraChrome topEnd={flashIconButton} buttons={buttons} onClose={close}>
      <CameraContainer
        ref={camera}
        permissionStatus={permissionStatus}
        flashMode={flashMode}
        style={StyleSheet.absoluteFill}
        onReady={() => setStatus('ready')}
        onError={() => setStatus('failed')}
      />
      <View style={styles.layers}>
        <View aria-live="polite" style={[styles.band, styles.topBand]}>
          <Text typography="h4" color="white" style={styles.text}>
            {wantedType?.guideTitle ?? t('item-authentication-camera-modal:photo-taken')}
          </Text>
        </View>
        <View style={styles.clear}>
          {status === 'failed' && <CameraFailure />}
          {status !== 'failed' && isGuidanceShown && wantedType && (
            <GuidanceOverlay
              title={wantedType.photoLabel}
              body={wantedType.guideBody}
              tip={t('item-authentication-camera-modal:tap-to-start')}
              onPress={() => setIsGuidanceShown(false)}
            />
          )}
        </View>
        <PhotoTypeCarousel photoTypes={photoTypes} onChoose={() => setIsGuidanceShown(true)} />
      </View>
    </CameraChrome>
  )
}

function PhotoTypeCarousel({ photoTypes, onChoose }: { photoTypes: api.AssessmentPhotoType[]; onChoose: () => void }) {
  const dispatch = useAppDispatch()
  const { itemId } = useItemAuthenticationContext().args

  function choose({ id }: api.AssessmentPhotoType) {
    dispatch(setActivePhotoTypeId({ itemId, photoTypeId: String(id) }))
    onChoose()
  }

  return (
    <ScrollView horizontal style={styles.band} contentContainerStyle={styles.carousel}>
      {photoTypes.map((type) => (
        <PhotoTypeThumbnail key={type.id} type={type} isInCamera onPress={() => choose(type)} />
      ))}
    </ScrollView>
  )
}

function useCapture() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const showToastOnError = useShowToastOnError()
  const { showToast } = useToast()
  const { itemId } = useItemAuthenticationContext().args
  const { photoTypeId: askedTypeId } = useAppRouteParams('ItemAuthenticationCamera') ?? {}
  const { activePhotoTypeId, photos } = useAppSelector((state) => selectEntries(state, itemId))
  const photoTypes = useAppSelector((state) => getItemAssessmentPhotoTypes(state.entity.itemDetails[itemId])) ?? []
  const camera = useRef<CameraContainerHandle>(null)
  const isMounted = useIsMountedRef()
  const { isBusy, run } = useBusyAction()
  const wantedType = photoTypes.find(({ id }) => String(id) === activePhotoTypeId && !photos[id])

  const moveOn = () => dispatch(activateNextPhotoType({ itemId, photoTypeIds: photoTypes.map(({ id }) => String(id)) }))
  const begin = useEffectEvent(() =>
    askedTypeId && !photos[askedTypeId]
      ? dispatch(setActivePhotoTypeId({ itemId, photoTypeId: askedTypeId }))
      : moveOn(),
  )
  useEffect(() => void begin(), [])

  // The photo belongs to the type that was active at the press, whatever becomes active meanwhile.
  async function capture(photoTypeId: string) {
    dispatch(setPhotoIsUploading({ itemId, photoTypeId }))
    try {
      const { uri } =
        (await camera.current?.takePhoto()) ?? throwError(illegalState('ItemAuthenticationCameraScreen.tsx'))
      dispatch(uploadAuthenticationPhoto({ itemId, photoTypeId, uri }), showToastOnError())
      if (isMounted.current) moveOn()
    } catch (error) {
      Logger.error(error)
      dispatch(deletePhoto({ itemId, photoTypeId }))
      showToast(t('camera:capture-failed'))
    }
  }

  const takePhotoAsync = () => wantedType && run(() => capture(String(wantedType.id)))
  const shownType = wantedType ?? (isBusy ? photoTypes.find(({ id }) => String(id) === activePhotoTypeId) : undefined)
  return { camera, photoTypes, wantedType: shownType, isCapturing: isBusy, takePhotoAsync }
}

function GuidanceOverlay({
  title,
  body,
  tip,
  onPress,
}: {
  title: string
  body?: string
  tip?: string
  onPress: () => void
}) {
  return (
    <Pressable accessibilityRole="button" style={styles.guidance} onPress={onPress}>
      <Text typography="h0" color="white" style={styles.text}>
        {title}
      </Text>
      {[body, tip].filter(Boolean).map((text) => (
        <Text key={text} typography="p2" color="white" style={styles.text}>
          {text}
        </Text>
      ))}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  layers: { position: 'absolute', inset: 0 },
  band: { flexGrow: 0, backgroundColor: CAMERA_OVERLAY_BACKGROUND_COLOR },
  topBand: { minHeight: 98, justifyContent: 'center', paddingHorizontal: spacings.xSmall },
  clear: { flex: 1 },
  carousel: { flexGrow: 1, justifyContent: 'center', gap: spacings.xSmall, padding: spacings.xSmall },
  guidance: {
    flex: 1,
    justifyContent: 'center',
    gap: spacings.standard,
    padding: spacings.standard,
    backgroundColor: CAMERA_OVERLAY_BACKGROUND_COLOR,
  },
  text: { textAlign: 'center' },
  balance: { width: 100 },
})
