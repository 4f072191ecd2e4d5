/*
 * Shows how strong a password is, as a word, a colored bar and an optional suggestion. The
 * strength arrives already judged; it is matched against a table of levels, and the match drives
 * the word, the color and the width the bar animates to.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View, type ViewProps } from 'react-native'
import Animated, { Easing, useAnimatedStyle, withTiming } from 'react-native-reanimated'
import { api } from '@/schema/api'
import { Text } from '../text/Text'
import { colors } from '../tokens/colors'
import { spacings } from '../tokens/spacings'

type Props = ViewProps & { strength: api.PasswordStrength }

const { STRENGTH_WEAK, STRENGTH_MODERATE, STRENGTH_STRONG } = api.PasswordStrength.Strength

const levels = [
  { strength: STRENGTH_WEAK, word: 'sign-in:weak', color: colors.negative, percent: 20 },
  { strength: STRENGTH_MODERATE, word: 'sign-in:moderate', color: colors.secondary, percent: 60 },
  { strength: STRENGTH_STRONG, word: 'sign-in:strong', color: colors.primary, percent: 100 },
] as const

const MOTION = { duration: 400, easing: Easing.out(Easing.cubic) }

export function PasswordStrength({ strength: { strength, suggestion }, style, ...props }: Props) {
  const { t } = useTranslation()
  // A strength outside the table finds no level: the word is left out, the bar has no color and
  // `percent` falls to 0.
  const level = levels.find((entry) => entry.strength === strength)
  const percent = level?.percent ?? 0
  // Going from weak to moderate glides the width from 20% to 60% in 400 ms.
  const growth = useAnimatedStyle(() => ({ width: withTiming(`${percent}%` as const, MOTION) }))

  return (
    <View {...props} style={[styles.column, style]}>
      {level && (
        <Text typography="p3">
          {t('sign-in:password-strength')}
          <Text typography="h6">{t(level.word)}</Text>
        </Text>
      )}
      <View
        role="progressbar"
        aria-label={t('sign-in:password-strength')}
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={percent}
        style={styles.track}
      >
        <Animated.View style={[styles.bar, { backgroundColor: level?.color }, growth]} />
      </View>
      {suggestion ? (
        <Text typography="p4" color="mediumGray">
          {suggestion}
        </Text>
      ) : null}
    </View>
  )
}

/**
 * The track is a column, so `flex: 1` gives the bar its height of 4, while the animated width sets
 * its length.
 */
const styles = StyleSheet.create({
  column: { gap: spacings.tiny },
  track: { height: 4, borderRadius: 2, overflow: 'hidden', backgroundColor: colors.lightGray },
  bar: { flex: 1 },
})
