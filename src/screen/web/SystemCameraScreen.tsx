/*
 * Opens the camera as soon as it mounts, hands the photo's address to the web context and pops
 * itself. A loading overlay covers the wait, and an error overlay with a button to leave takes its
 * place if taking the photo throws.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { ErrorScreenOverlay, LoadingStateOverlay } from '@/design'
import { takePhoto } from '@/platform/photos'
import { Logger } from '@/util/logger'
import { useWebContext } from './webContext'

/** Takes one photo for the page with the phone's own camera app. */
export function SystemCameraScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { setPendingUploadImageUris } = useWebContext()
  const [hasFailed, setHasFailed] = useState(false)

  // An effect event, so the effect can run with no dependencies and still read the current
  // navigation and setter.
  const shoot = useEffectEvent(async () => {
    try {
      const uri = await takePhoto()
      // Without an address nothing is handed over, but the screen still closes.
      if (uri) setPendingUploadImageUris([uri])
      // If the user has left meanwhile, popping could close some other screen.
      if (navigation.isFocused()) navigation.pop()
    } catch (error) {
      Logger.warn(error)
      setHasFailed(true)
    }
  })
  useEffect(() => void shoot(), [])

  if (!hasFailed) return <LoadingStateOverlay kind={{ name: 'standard', hideContent: true }} />
  return (
    <ErrorScreenOverlay
      errorHeadline={t('common:web.camera-failed')}
      errorMessageBody={t('common:web.camera-failed-body')}
      ctaButtonProps={{ title: t('common:ok'), onPress: () => navigation.pop() }}
    />
  )
}
