import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import type { TrackEvent } from '@/core/analytics/createTrackEvent'
import { selectMyCoupons } from '@/core/balance/myCouponsSlice'
import { useFormatCurrency, useNumberFormat } from '@/core/format/numberHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import {
  my_profile_balance_tap,
  my_profile_coupons_tap,
  my_profile_followers_tap,
  my_profile_following_tap,
} from '@/core/user/profileEvents'
import { SingleStat, StatsRow } from '@/core/user/SingleStat'
import { spacings } from '@/design'

type Props = { userId: string; followingCount: number; followerCount: number }

export function MyProfileStats({ userId, followingCount, followerCount }: Props) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const numbers = useNumberFormat()
  const formatCurrency = useFormatCurrency()
  const balance = useAppSelector((state) => state.payment.balance?.currentTotal ?? 0)
  const couponCount = useAppSelector((state) => selectMyCoupons(state).rows.length)

  const tracked = (event: TrackEvent, open: () => void) => () => {
    dispatch(event.trackThunk())
    open()
  }
  const openFollows = (focusTab: 'followers' | 'followings') => () =>
    navigation.navigate('PublicProfileFollow', { userId, focusTab })

  return (
    <StatsRow style={styles.row}>
      <SingleStat
        statName={t('profile-stats:following')}
        statValue={numbers.format(followingCount)}
        onPress={tracked(my_profile_following_tap, openFollows('followings'))}
      />
      <SingleStat
        statName={t('profile-stats:follower', { count: followerCount })}
        statValue={numbers.format(followerCount)}
        onPress={tracked(my_profile_followers_tap, openFollows('followers'))}
      />
      <SingleStat
        statName={t('profile-stats:balance')}
        statValue={formatCurrency(balance)}
        onPress={tracked(my_profile_balance_tap, () => navigation.push('Balance'))}
      />
      <SingleStat
        statName={t('profile-stats:coupon', { count: couponCount })}
        statValue={numbers.format(couponCount)}
        onPress={tracked(my_profile_coupons_tap, () => navigation.push('Coupons', { type: 'default' }))}
      />
    </StatsRow>
  )
}

const styles = StyleSheet.create({
  row: { paddingHorizontal: spacings.tiny, paddingTop: spacings.standard, paddingBottom: spacings.xSmall },
})
