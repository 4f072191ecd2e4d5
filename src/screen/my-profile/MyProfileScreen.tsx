/*
 * Shows the user's own profile, or an invitation to log in when there is no user id. The signed-in
 * part gets its data from `useMyProfile` and waits for a profile before it draws the scroll view
 * with its blocks. The scroll offset is the state that ties the page together: the scroll view
 * feeds it, and `ParallaxHeader` uses it to fade the top block out and the navigation title in.
 * The blocks below read most of what else they need from the store themselves.
 */
import { useTranslation } from 'react-i18next'
import { Animated, StyleSheet, View } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppSelector } from '@/core/store/hooks'
import { LoadFailure } from '@/core/ui/list/LoadFailure'
import { Avatar } from '@/core/user/Avatar'
import { SellerBadges } from '@/core/user/SellerBadges'
import {
  Illustration,
  ListDivider,
  LoadingStateOverlay,
  Pressable,
  RefreshControl,
  Spacer,
  spacings,
  Text,
  useHorizontalPadding,
  ZERO_STATE_TOP_SIZE,
  ZeroState,
} from '@/design'
import defaultProfile from '@/design/art/default-profile.svg'
import { InviteFriendRow, MyProfileMenu } from './blocks/MyProfileMenu'
import { MyProfileReferralWelcomeDialog } from './blocks/MyProfileReferralWelcomeDialog'
import { MyProfileReviews } from './blocks/MyProfileReviews'
import { MyProfileRewardsPoints } from './blocks/MyProfileRewardsPoints'
import { MyProfileStats } from './blocks/MyProfileStats'
import { MyProfileVerificationStatus } from './blocks/MyProfileVerificationStatus'
import { ParallaxHeader, useNavigationHeaderHeight } from './ParallaxHeader'
import { useAnimatedValueScrollMapping } from './useAnimatedValueScrollMapping'
import { useMyProfile } from './useMyProfile'

export function MyProfileScreen() {
  const userId = useAppSelector(selectCurrentUserID)
  // The key makes React mount the signed-in part anew when another user signs in, so no local
  // state, such as the scroll offset, carries over from one account to the next.
  return userId === undefined ? <SignedOut /> : <SignedIn key={userId} userId={userId} />
}

function SignedIn({ userId }: { userId: string }) {
  const navigation = useAppNavigation()
  const { profile, hasFailed, isRefreshing, refresh, showsVerification, hideVerification } = useMyProfile()
  // `onScroll` writes the offset and the header reads it. Both must come from the same call, or
  // the header would not follow this scroll view.
  const { scrollOffset, onScroll } = useAnimatedValueScrollMapping()
  // The navigation header lies over the content, so the refresh spinner is moved down by this
  // height to stay visible.
  const headerHeight = useNavigationHeaderHeight()
  // The profile and the user entity are separate parts of the store. The name falls back to an
  // empty text while the user isn't there.
  const name = useAppSelector((state) => state.entity.users[userId]?.name ?? '')

  // A failure fills the screen only while there is no profile at all. After that a failed refresh
  // leaves the profile standing. New hooks belong above this line, since an early return must not
  // change how many of them run.
  if (!profile) return hasFailed ? <LoadFailure onRetry={refresh} /> : <LoadingStateOverlay />

  return (
    <>
      <Animated.ScrollView
        testID="myProfile"
        contentInsetAdjustmentBehavior="automatic"
        scrollEventThrottle={16}
        refreshControl={
          <RefreshControl refreshing={isRefreshing} progressViewOffset={headerHeight} onRefresh={refresh} />
        }
        onScroll={onScroll}
      >
        <ParallaxHeader stickyHeaderTitle={name} scrollOffset={scrollOffset}>
          <TopBlock userId={userId} name={name} onPress={() => navigation.navigate('EditProfile')} />
        </ParallaxHeader>
        {showsVerification && (
          <MyProfileVerificationStatus style={styles.card} onHideVerificationStatus={hideVerification} />
        )}
        <MyProfileStats userId={userId} followingCount={profile.followingCount} followerCount={profile.followerCount} />
        <ListDivider />
        <MyProfileReviews
          count={profile.ratings?.total}
          average={profile.ratings?.score}
          numCompletedSales={profile.numSellerItemsCompleted}
          onPress={() => navigation.navigate('Reviews', { userId })}
        />
        <ListDivider />
        <SellerBadges />
        <Spacer spacing="standard" />
        <InviteFriendRow onPress={() => navigation.navigate('Referrals')} />
        <MyProfileMenu />
        {/* Its points can come late, so it stands where it moves nothing. */}
        <MyProfileRewardsPoints />
        <Spacer spacing="standard" />
      </Animated.ScrollView>
      <MyProfileReferralWelcomeDialog />
    </>
  )
}

/**
 * The whole block leads to the profile editor. An empty button is stretched over it, and the
 * avatar and texts drawn on top let touches pass through to it. Anything added here needs
 * `styles.passive` too, or it would swallow the tap.
 */
function TopBlock({ userId, name, onPress }: { userId: string; name: string; onPress: () => void }) {
  const { t } = useTranslation()
  return (
    <View style={[styles.top, useHorizontalPadding()]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('screens:EditProfile')}
        style={StyleSheet.absoluteFill}
        onPress={onPress}
      />
      <Avatar userId={userId} size="large" style={styles.passive} />
      <View style={[styles.names, styles.passive]}>
        <Text typography="h1" accessibilityRole="header" numberOfLines={2}>
          {name}
        </Text>
        <Text typography="p3" color="mediumGray">
          {t('my-profile:user-id', { id: userId })}
        </Text>
      </View>
    </View>
  )
}

/**
 * Centered in the full height, with a single way on: the sign-in screen.
 */
function SignedOut() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  return (
    <View style={styles.signedOut}>
      <ZeroState
        top={<Illustration source={defaultProfile} size={ZERO_STATE_TOP_SIZE} />}
        headline={t('my-profile:signed-out.headline')}
        body={t('my-profile:signed-out.body')}
        ctaButtonProps={{ title: t('common:login'), onPress: () => navigation.navigate('SignIn') }}
      />
    </View>
  )
}

/**
 * `names` takes the room left beside the avatar, so a long name wraps within the row, up to its
 * two lines, and doesn't run out of it.
 */
const styles = StyleSheet.create({
  top: { flexDirection: 'row', alignItems: 'center', gap: spacings.xSmall },
  names: { flex: 1 },
  // Beside the button and not inside it, so that a screen reader still finds the name as a heading.
  passive: { pointerEvents: 'none' },
  card: { marginTop: spacings.standard },
  signedOut: { flex: 1, justifyContent: 'center' },
})
