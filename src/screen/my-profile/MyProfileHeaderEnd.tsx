/*
 * Draws the buttons at the end of the profile header: one shares the user's own profile, the other
 * opens the help center's inquiries with a badge for those that need action. Each tap is tracked
 * first and then leads on. The share button depends on a known user, while the inquiry button
 * stands there regardless.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useViewEvent } from '@/core/analytics/useViewEvent'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { makeSelectCurrentUserNameAndId } from '@/core/store/currentUserSelectors'
import { useAppDispatch, useAppSelector, useMemoizedAppSelector } from '@/core/store/hooks'
import {
  my_profile_inquiries_icon_display,
  my_profile_inquiries_icon_tap,
  my_profile_social_share_main_tap,
} from '@/core/user/profileEvents'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { colors, IconButton, spacings, WithBadge } from '@/design'

export function MyProfileHeaderEnd() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const user = useMemoizedAppSelector(makeSelectCurrentUserNameAndId)

  // Takes the id as an argument because `user` can be missing here. The button that calls it is
  // rendered only when there is a user, so the id is always known.
  function share(userId: string) {
    dispatch(my_profile_social_share_main_tap.trackThunk())
    navigation.navigate('SocialShareBottomSheet', { type: 'profile', userId, isMine: true })
  }

  return (
    <View style={styles.row}>
      {user && (
        <IconButton
          type={{ name: 'iconOnly' }}
          iconKind="share_24"
          iconColor={colors.darkGray}
          accessibilityLabel={t('accessibility:share')}
          onPress={() => share(user.id)}
        />
      )}
      <MyProfileHelpCenterInquiryButton />
    </View>
  )
}

/**
 * Its own component, so that a new count renders only this button again and leaves the share
 * button alone.
 */
function MyProfileHelpCenterInquiryButton() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const helpCenter = useHelpCenter()
  const count = useAppSelector((state) => state.myProfile.helpCenterRequiredActionCount)
  // Tracks the display of the icon apart from the tap below, and regardless of whether the badge
  // has a count.
  useViewEvent(my_profile_inquiries_icon_display)

  function openInquiries() {
    dispatch(my_profile_inquiries_icon_tap.trackThunk())
    helpCenter.openPath(HelpCenterUrlPaths.INQUIRIES)
  }

  return (
    <WithBadge badgeCount={count}>
      <IconButton
        type={{ name: 'iconOnly' }}
        iconKind="inquiry_24"
        iconColor={colors.darkGray}
        accessibilityLabel={t('accessibility:open-help-center')}
        onPress={openInquiries}
      />
    </WithBadge>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.small, paddingEnd: spacings.tiny },
})
