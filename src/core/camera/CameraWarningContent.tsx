/*
 * Fills the camera's place with an explanation when access is missing, and offers a way to the
 * app's settings and, if the parent allows it, to the photo library. It keeps no state: the
 * parent's callbacks decide what happens on closing and on choosing the library.
 */
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { CloseButton, colors, Illustration, spacings, Text, TextButton, TopAppBar } from '@/design'
import cameraArt from '@/design/art/spot-camera.svg'
import { openAppSettings } from '@/platform/appSettings'

type Props = {
  /**
   * Called by the close button and also right after the settings were opened.
   */
  onClose: () => void
  /** Where the library is an option, a refused camera must not lock it away. */
  onOpenLibrary?: () => void
}

export function CameraWarningContent({ onClose, onOpenLibrary }: Props) {
  const { t } = useTranslation()

  // The screen is closed without waiting for the settings or looking at what the user changes
  // there, so a new permission has to be picked up when the camera is next opened.
  function openSettings() {
    openAppSettings()
    onClose()
  }

  return (
    <View style={styles.screen}>
      <TopAppBar hidesDivider start={<CloseButton onPress={onClose} />} />
      <ScrollView contentContainerStyle={styles.content}>
        <Illustration source={cameraArt} size={96} />
        <Text typography="h1" accessibilityRole="header" style={styles.text}>
          {t('camera:camera-permission.take_photos')}
        </Text>
        <Text typography="p2" color="mediumGray" style={styles.text}>
          {t('camera:camera-permission.allow_access')}
        </Text>
        <View style={styles.buttons}>
          <TextButton
            kind="filledPrimary"
            title={t('camera:camera-permission.enable_camera_access')}
            onPress={openSettings}
          />
          {onOpenLibrary && (
            <TextButton kind="outlinedPrimary" title={t('camera:choose-from-library')} onPress={onOpenLibrary} />
          )}
        </View>
      </ScrollView>
    </View>
  )
}

/**
 * The flexGrow with centred content keeps a short text in the middle of the screen, while a text
 * taller than the screen, for example with large fonts, can still be scrolled.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.white },
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacings.xxSmall,
    paddingHorizontal: spacings.xSmall,
    paddingBottom: spacings.xLarge,
  },
  text: { maxWidth: 280, textAlign: 'center' },
  buttons: { width: '100%', maxWidth: 480, gap: spacings.xSmall, marginTop: spacings.xxSmall },
})
