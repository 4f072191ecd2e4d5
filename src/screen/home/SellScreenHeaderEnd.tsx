import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { colors, IconButton, spacings, TextButton, usePixelRatioFontScale } from '@/design'
import type { TextKey } from '@/locales/i18n'
import { isGoalRunning, selectHomeGoal } from './goals'
import { goals_icon_impression, home_sell_invite_tap, invite_icon_impression } from './homeEvents'

const NARROWEST_FOR_PILL = 390
const PILL_TITLES: Record<number, TextKey> = { 3: 'home:referral.get-rewards', 4: 'home:referral.rewards' }

export function SellScreenHeaderEnd() {
  return (
    <View style={styles.row}>
      <ReferralIcon />
      <GoalsIcon />
    </View>
  )
}

function GoalsIcon() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const goal = useAppSelector(selectHomeGoal)

  useEffect(() => void dispatch(goals_icon_impression.trackThunk()), [dispatch])

  function openGoals() {
    navigation.navigate(
      'Goals',
      goal && isGoalRunning(goal) ? { mode: 'edit', progress: goal.progressAmount } : undefined,
    )
  }
  return (
    <IconButton
      type={{ name: 'iconOnly' }}
      iconKind="goals_24"
      accessibilityLabel={t('accessibility:goals')}
      onPress={openGoals}
    />
  )
}

function ReferralIcon() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const variant = useExperiment('app-referral-icon-test')
  const { width } = useWindowDimensions()
  const hasRoomForPill = usePixelRatioFontScale() <= 1 && width >= NARROWEST_FOR_PILL
  const isShown = useAppSelector(selectCurrentUserID) !== undefined && variant >= BaseExperimentVariant.EXPERIMENT

  useEffect(() => {
    if (isShown) dispatch(invite_icon_impression.trackThunk())
  }, [dispatch, isShown])

  function openReferrals() {
    dispatch(home_sell_invite_tap.trackThunk())
    navigation.navigate('Referrals')
  }

  if (!isShown) return null
  const title = PILL_TITLES[variant]
  // Elsewhere the pill would cover the screen's title.
  if (variant === BaseExperimentVariant.EXPERIMENT || (title && !hasRoomForPill)) {
    return (
      <IconButton
        type={{ name: 'iconOnly' }}
        iconKind="gift_24"
        accessibilityLabel={t('accessibility:referral')}
        onPress={openReferrals}
      />
    )
  }
  if (!title) return null
  return (
    <View style={styles.pill}>
      <TextButton
        kind="textSubtle"
        size="small"
        omitPadding
        iconKind="gift_24"
        title={t(title)}
        onPress={openReferrals}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.small },
  pill: {
    paddingVertical: spacings.micro,
    paddingHorizontal: spacings.tiny,
    // Its edge needs less room to the next icon than a glyph, and so keeps off the title.
    marginEnd: -spacings.tiny,
    borderRadius: 999,
    backgroundColor: colors.paperWhite,
  },
})
