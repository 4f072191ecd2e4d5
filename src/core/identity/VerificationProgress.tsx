/*
 * Draws the user's verification progress as a bar of three places with a badge at its end. The
 * count comes from the profile in the store and decides both which segments are filled and what a
 * screen reader hears.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { makeSelectCurrentUserProfile } from '@/core/store/currentUserSelectors'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import { colors, Icon, spacings, withOpacity } from '@/design'
import { getCount, NEEDED_VERIFICATIONS } from './verificationCount'

const BADGE_SIZE = 32

/**
 * At 2.5 the last place holds two half-width segments, the first of them filled, and the spoken
 * value is 5 of 6. At 3 the extra segment is gone and the remaining one fills the whole place. At
 * 1.5 just the first place is filled.
 */
export function VerificationProgress() {
  const { t } = useTranslation()
  const profile = useMemoizedAppSelector(makeSelectCurrentUserProfile)
  // The profile's own flag outranks the count. Without a profile getCount gives 0, so the bar
  // starts out empty.
  const count = profile?.hasCompletedVerifications ? NEEDED_VERIFICATIONS : getCount(profile)

  // The spoken values are doubled, because a screen reader takes whole numbers only.
  return (
    <View
      accessible
      role="progressbar"
      aria-label={t('trust-and-verification:progress')}
      aria-valuemin={0}
      aria-valuemax={2 * NEEDED_VERIFICATIONS}
      aria-valuenow={2 * count}
      style={styles.row}
    >
      <View style={[styles.segment, styles.gap, count >= 1 && styles.filled]} />
      <View style={[styles.segment, styles.gap, count >= 2 && styles.filled]} />
      <View style={styles.lastPlace}>
        {count === 2.5 && <View style={[styles.segment, styles.filled]} />}
        <View style={[styles.segment, count === NEEDED_VERIFICATIONS && styles.filled]} />
      </View>
      <View style={styles.badge}>
        <Icon kind="verification_badge" color={colors.white} />
      </View>
    </View>
  )
}

/**
 * The last place has the same flex as a segment, so its inner segments share one third of the bar.
 * The badge's negative margin pulls it over the bar's end.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  segment: { flex: 1, height: 8, backgroundColor: colors.ultraLightGray },
  gap: { marginEnd: spacings.micro },
  filled: { backgroundColor: colors.primary },
  lastPlace: { flex: 1, flexDirection: 'row' },
  badge: {
    width: BADGE_SIZE,
    height: BADGE_SIZE,
    marginStart: -spacings.micro,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BADGE_SIZE / 2,
    backgroundColor: colors.white,
    boxShadow: `0 1px 4px ${withOpacity(colors.black, 0.2)}`,
  },
})
