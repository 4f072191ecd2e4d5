/*
 * Keeps the chosen flash mode and builds the button that changes it. The parent passes flashMode
 * on to the camera and places the button itself, so icon and camera follow one state.
 */
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { colors, IconButton } from '@/design'
import { FlashMode } from '@/platform/camera'
import type { CameraIconConfig } from './cameraSettings'

/**
 * Each mode names its successor, which makes a ring: AUTO, ON, OFF and AUTO again. A new mode has
 * to be linked into it.
 */
const modes = {
  [FlashMode.AUTO]: { glyph: 'flash_auto', label: 'accessibility:flash-auto', next: FlashMode.ON },
  [FlashMode.ON]: { glyph: 'flash_on', label: 'accessibility:flash-on', next: FlashMode.OFF },
  [FlashMode.OFF]: { glyph: 'flash_off', label: 'accessibility:flash-off', next: FlashMode.AUTO },
} as const

export function useCameraFlashIcon(icons: CameraIconConfig) {
  const { t } = useTranslation()
  const [flashMode, setFlashMode] = useState<FlashMode>(FlashMode.AUTO)
  const { glyph, label, next } = modes[flashMode]

  const flashIconButton = (
    <IconButton
      type={{ name: 'iconOnly' }}
      iconKind={icons[glyph]}
      iconColor={colors.white}
      accessibilityLabel={t(label)}
      accessibilityHint={t('accessibility:update-flash-settings')}
      onPress={() => setFlashMode(next)}
    />
  )
  return { flashMode, flashIconButton }
}
