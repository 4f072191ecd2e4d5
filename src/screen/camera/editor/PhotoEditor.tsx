import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { CameraChrome, LabeledIconButton } from '@/core/camera/CameraChrome'
import { IMAGE_COMPRESSION } from '@/core/camera/cameraSettings'
import { CustomToastProvider } from '@/core/ui/toast/CustomToastProvider'
import { useToast } from '@/core/ui/toast/useToast'
import { LoadingState, LoadingStateOverlay, Modal, Text } from '@/design'
import { toLocalPhoto } from '@/platform/photos'
import { cropPicture, measurePicture, type Picture } from '@/platform/pictures'
import { Logger } from '@/util/logger'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'
import { useBusyAction } from '@/util/useBusyAction'
import { CropView } from './CropView'
import { squareFrame, turnFrame, turnSize, wholeFrame } from './cropFrame'

type Props = {
  isVisible: boolean
  pictureUri: string
  onClosePhotoEditor: () => void
  onImageCrop: (picture: Picture) => void
}

export function PhotoEditor(props: Props) {
  return (
    <Modal
      isVisible={props.isVisible}
      animationIn="fadeIn"
      animationOut="fadeOut"
      onBackButtonPress={props.onClosePhotoEditor}
    >
      <CustomToastProvider>
        <LoadingEditor {...props} />
      </CustomToastProvider>
    </Modal>
  )
}

function LoadingEditor(props: Props) {
  const { t } = useTranslation()
  const { pictureUri, isVisible, onClosePhotoEditor } = props
  const [picture, setPicture] = useState<Picture | 'failed'>()

  useEffect(() => {
    if (!isVisible) return
    toLocalPhoto(pictureUri)
      .then(measurePicture)
      .then(setPicture, (error) => {
        Logger.warn(error)
        setPicture('failed')
      })
  }, [pictureUri, isVisible])

  if (typeof picture === 'object') return <Editor key={picture.uri} {...props} picture={picture} />
  return (
    <CameraChrome buttons={null} onClose={onClosePhotoEditor}>
      {picture === 'failed' ? (
        <Text typography="p2" color="white">
          {t('camera:edit-failed')}
        </Text>
      ) : (
        <LoadingState />
      )}
    </CameraChrome>
  )
}

function Editor({ picture, isVisible, onClosePhotoEditor, onImageCrop }: Props & { picture: Picture }) {
  const { t } = useTranslation()
  const { showToast } = useToast()
  const saving = useBusyAction()
  const isOpen = useAutoUpdatedRef(isVisible)
  const [quarterTurns, setQuarterTurns] = useState(0)
  const [frame, setFrame] = useState(() => wholeFrame(picture))
  const [keepAspectRatio, setKeepAspectRatio] = useState(false)

  function toggleSquareCrop() {
    if (!keepAspectRatio) setFrame(squareFrame(frame))
    setKeepAspectRatio(!keepAspectRatio)
  }

  function rotateImg() {
    setFrame(turnFrame(frame, turnSize(picture, quarterTurns)))
    setQuarterTurns((quarterTurns + 1) % 4)
  }

  const saveCrop = () =>
    saving.run(async () => {
      try {
        const cropped = await cropPicture(picture.uri, quarterTurns, frame, { compress: IMAGE_COMPRESSION })
        if (isOpen.current) onImageCrop(cropped)
      } catch (error) {
        Logger.error(error)
        showToast(t('camera:edit-failed'))
      }
    })

  const buttons = (
    <>
      <LabeledIconButton
        title={t('camera:square')}
        iconKind={keepAspectRatio ? 'default_camera_crop_inverted' : 'default_camera_crop'}
        isSelected={keepAspectRatio}
        onPress={toggleSquareCrop}
      />
      <LabeledIconButton title={t('camera:rotate')} iconKind="default_camera_rotate" onPress={rotateImg} />
      <LabeledIconButton title={t('camera:done')} iconKind="default_camera_done" onPress={saveCrop} />
    </>
  )

  return (
    <>
      <CameraChrome buttons={buttons} onClose={onClosePhotoEditor}>
        <CropView
          picture={picture}
          quarterTurns={quarterTurns}
          frame={frame}
          keepAspectRatio={keepAspectRatio}
          onChange={setFrame}
        />
      </CameraChrome>
      {saving.isBusy && <LoadingStateOverlay />}
    </>
  )
}
