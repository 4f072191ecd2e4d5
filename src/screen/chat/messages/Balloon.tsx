import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { colors, Icon, type IconKind, PlatformPressable, spacings, Text, type TypographyKey } from '@/design'

export type BalloonKind = 'incoming' | 'outgoing'

type BalloonProps = { kind: BalloonKind; style?: StyleProp<ViewStyle>; children: ReactNode }

export const BALLOON_RADIUS = 16

export const balloonTextColors = { incoming: 'darkGray', outgoing: 'white' } as const

export function Balloon({ kind, style, children }: BalloonProps) {
  return <View style={[styles.balloon, styles[kind], style]}>{children}</View>
}

export function TextBalloon({ typography = 'p1', children, ...props }: BalloonProps & { typography?: TypographyKey }) {
  return (
    <Balloon {...props}>
      <Text typography={typography} color={balloonTextColors[props.kind]}>
        {children}
      </Text>
    </Balloon>
  )
}

type TextAndButtonProps = {
  title?: string
  titleIcon?: IconKind
  text: string
  textTypography: TypographyKey
  buttonText: string
  style?: StyleProp<ViewStyle>
  buttonOnPress: () => void
}

export function TextAndButtonBalloon(props: TextAndButtonProps) {
  const { title, titleIcon, text, textTypography, buttonText, style, buttonOnPress } = props
  return (
    <Balloon kind="incoming" style={[styles.bare, style]}>
      <View style={styles.block}>
        {title !== undefined && (
          <View style={styles.titleRow}>
            {titleIcon && <Icon kind={titleIcon} color={colors.mediumGray} />}
            <Text typography="h6" style={styles.title}>
              {title}
            </Text>
          </View>
        )}
        <Text typography={textTypography}>{text}</Text>
      </View>
      <PlatformPressable style={styles.button} onPress={() => buttonOnPress()}>
        <Text typography="h6" color="primary">
          {buttonText}
        </Text>
      </PlatformPressable>
    </Balloon>
  )
}

const styles = StyleSheet.create({
  balloon: { flexShrink: 1, padding: spacings.xxSmall, borderRadius: BALLOON_RADIUS, overflow: 'hidden' },
  incoming: { backgroundColor: colors.ultraLightGray, borderBottomStartRadius: 4 },
  outgoing: { backgroundColor: colors.primary, borderBottomEndRadius: 4 },
  bare: { padding: 0 },
  block: { padding: spacings.xxSmall },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: spacings.tiny, marginBottom: spacings.xxSmall },
  title: { flexShrink: 1 },
  button: { alignItems: 'center', padding: spacings.xxSmall, borderTopWidth: 1, borderColor: colors.lightGray },
})
