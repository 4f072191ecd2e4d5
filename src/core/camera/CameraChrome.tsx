import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StatusBar, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import {
  CloseButton,
  colors,
  Icon,
  type IconKind,
  maxFontSizeMultipliers,
  Pressable,
  spacings,
  Text,
  TopAppBar,
} from '@/design'
import { BOTTOM_BUTTONS_HEIGHT } from './cameraSettings'

type Props = { topEnd?: ReactNode; buttons: ReactNode; children: ReactNode; onClose: () => void }

/** The black frame of cameras and the editor: a bar with the close button, the picture, a row of buttons. */
export function CameraChrome({ topEnd, buttons, children, onClose }: Props) {
  const { bottom } = useSafeAreaInsets()
  return (
    <View style={[styles.screen, { paddingBottom: bottom }]}>
      <StatusBar barStyle="light-content" />
      <TopAppBar hidesDivider start={<CloseButton color={colors.white} onPress={onClose} />} end={topEnd} />
      <View style={styles.area}>{children}</View>
      <View style={styles.buttons}>{buttons}</View>
    </View>
  )
}

type ButtonProps = { iconKind: IconKind; disabled?: boolean; testID?: string; onPress: () => void }
type LabeledProps = ButtonProps & { title: string; accessibilityLabel?: string; isSelected?: boolean }

export function LabeledIconButton({ title, iconKind, accessibilityLabel = title, isSelected, ...props }: LabeledProps) {
  return (
    <Pressable
      {...props}
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      aria-selected={isSelected}
      style={({ pressed }) => [styles.labeled, (pressed || props.disabled) && styles.dimmed]}
    >
      <Icon kind={iconKind} color={colors.white} />
      <Text typography="h6" color="white" numberOfLines={1} maxFontSizeMultiplier={maxFontSizeMultipliers.small}>
        {title}
      </Text>
    </Pressable>
  )
}

export function ShutterButton({ iconKind, ...props }: ButtonProps) {
  const { t } = useTranslation()
  return (
    <Pressable
      {...props}
      accessibilityRole="button"
      accessibilityLabel={t('camera:shutter')}
      style={({ pressed }) => [styles.ring, (pressed || props.disabled) && styles.dimmed]}
    >
      <View style={styles.disc}>
        <Icon kind={iconKind} />
      </View>
    </Pressable>
  )
}

/** Stands over a preview that could not start. */
export function CameraFailure() {
  const { t } = useTranslation()
  return (
    <View style={styles.failure}>
      <Text typography="p2" color="white" style={styles.failureText}>
        {t('camera:camera-failed')}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.black },
  area: { flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  buttons: {
    height: BOTTOM_BUTTONS_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-around',
  },
  labeled: { width: 100, alignItems: 'center', gap: spacings.micro, paddingVertical: spacings.tiny },
  dimmed: { opacity: 0.5 },
  ring: { width: 72, height: 72, padding: 3, borderRadius: 36, borderWidth: 3, borderColor: colors.white },
  disc: { flex: 1, alignItems: 'center', justifyContent: 'center', borderRadius: 30, backgroundColor: colors.white },
  failure: { position: 'absolute', inset: 0, justifyContent: 'center', padding: spacings.large },
  failureText: { textAlign: 'center' },
})
