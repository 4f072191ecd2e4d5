import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { private_profile_rewards_learn_more, private_profile_rewards_portal } from '@/core/user/profileEvents'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { useRewardsCenter } from '@/core/web/webPageHooks'
import { PlatformPressable, spacings, Text, useHorizontalPadding } from '@/design'

export function MyProfileRewardsPoints() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const helpCenter = useHelpCenter()
  const rewardsCenter = useRewardsCenter()
  const padding = useHorizontalPadding()
  const points = useAppSelector((state) => state.myProfile.rewardsPointsBalance)
  if (points === undefined) return null

  const hasPoints = points > 0

  function open() {
    dispatch((hasPoints ? private_profile_rewards_portal : private_profile_rewards_learn_more).trackThunk())
    if (hasPoints) rewardsCenter.open()
    else helpCenter.openPath(HelpCenterUrlPaths.ARTICLE.REWARDS)
  }

  return (
    <PlatformPressable style={[styles.block, padding]} onPress={open}>
      {hasPoints && (
        <View style={styles.points}>
          <Text typography="h4">{String(points)}</Text>
          <Text typography="p3" color="mediumGray">
            {t('rewards:points')}
          </Text>
        </View>
      )}
      <View style={styles.texts}>
        {!hasPoints && <Text typography="h5">{t('rewards:no-points')}</Text>}
        <Text typography="p3">{t('rewards:about')}</Text>
        <Text typography="h6" color="primary">
          {t(hasPoints ? 'rewards:browse-rewards' : 'common:learn-more')}
        </Text>
      </View>
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  block: { flexDirection: 'row', alignItems: 'center', gap: spacings.xSmall, paddingVertical: spacings.xSmall },
  points: { minWidth: '25%', alignItems: 'center' },
  texts: { flex: 1, gap: spacings.micro },
})
