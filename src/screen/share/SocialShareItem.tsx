import type { ComponentType, ReactNode } from 'react'
import { Platform, StyleSheet, View } from 'react-native'
import Svg, { Circle, G, Path, Rect } from 'react-native-svg'
import { FacebookBadge } from '@/core/account/providerLogos'
import {
  colors,
  Icon,
  maxFontSizeMultipliers,
  PlatformPressable,
  spacings,
  Text,
  useIsAccessibilityFontScale,
} from '@/design'
import type { ShareAction } from './shareTargets'

type Props = { action: ShareAction; onPress: () => void }

export function SocialShareItem({ action, onPress }: Props) {
  const Mark = MARKS[action]
  const width = useIsAccessibilityFontScale() ? '50%' : '33.3%'
  return (
    <PlatformPressable style={[styles.button, { width }]} onPress={onPress}>
      <Mark />
      <Text typography="h5" numberOfLines={1} maxFontSizeMultiplier={maxFontSizeMultipliers.standard}>
        {action}
      </Text>
    </PlatformPressable>
  )
}

const SIZE = 48

function Disc({ color, children }: { color: string; children: ReactNode }) {
  return (
    <Svg width={SIZE} height={SIZE} viewBox="0 0 48 48" aria-hidden>
      <Circle cx={24} cy={24} r={24} fill={color} />
      <G fill={colors.white}>{children}</G>
    </Svg>
  )
}

const BUBBLE =
  'M24 12c-7.2 0-13 5-13 11.2 0 3.4 1.8 6.5 4.6 8.5L14.5 37l5.7-3.1c1.2.3 2.5.5 3.8.5 7.2 0 13-5 13-11.2S31.2 12 24 12z'
const BIRD =
  'M37 16.5l-3.1.8 2.3-2.9-3.4 1.3a5.3 5.3 0 0 0-9.1 4.9c-4.4-.2-8.3-2.3-11-5.6-1.4 2.5-.7 5.6 1.7 7.1l-2.4-.7c0 2.6 1.8 4.8 4.3 5.3l-2.4.1c.7 2.1 2.6 3.6 5 3.7-2.3 1.8-5.1 2.5-7.9 2.2 2.4 1.5 5.2 2.4 8.2 2.4 9.9 0 15.5-8.4 15.2-15.9z'

const MARKS: Record<ShareAction, ComponentType> = {
  Messages: () => (
    <Disc color={Platform.OS === 'ios' ? '#34C759' : '#1A73E8'}>
      <Path d={BUBBLE} />
    </Disc>
  ),
  Messenger: () => (
    <Disc color="#0084FF">
      <Path d={BUBBLE} />
      <Path d="M16.5 27l6-7.5 3.5 3.5 5.5-3.5-6 7.5-3.5-3.5z" fill="#0084FF" />
    </Disc>
  ),
  Instagram: () => (
    <Disc color="#D6297B">
      <G fill="none" stroke={colors.white} strokeWidth={2.5}>
        <Rect x={13} y={13} width={22} height={22} rx={6} />
        <Circle cx={24} cy={24} r={5} />
      </G>
      <Circle cx={30.3} cy={17.7} r={1.4} />
    </Disc>
  ),
  Email: () => (
    <View style={styles.disc}>
      <Icon kind="email_outline_24" color={colors.darkGray} />
    </View>
  ),
  Facebook: () => <FacebookBadge size={SIZE} />,
  Twitter: () => (
    <Disc color="#1D9BF0">
      <Path d={BIRD} />
    </Disc>
  ),
}

const styles = StyleSheet.create({
  button: {
    alignItems: 'center',
    gap: spacings.micro,
    paddingVertical: spacings.tiny,
    borderRadius: 4,
  },
  disc: {
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: SIZE / 2,
    backgroundColor: colors.ultraLightGray,
  },
})
