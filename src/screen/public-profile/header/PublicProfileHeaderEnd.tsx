import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { MoreOptionsMenu } from '@/core/ui/MoreOptionsMenu'
import { public_profile_social_share_main_tap } from '@/core/user/profileEvents'
import { colors, IconButton, spacings } from '@/design'
import { useBlockUserBindings, useBlockUserFlow } from '../useBlockUser'

export function PublicProfileHeaderEnd() {
  const { userId } = useAppRouteParams('PublicProfile')
  const isKnown = useAppSelector((state) => state.entity.users[userId] !== undefined)
  return isKnown && <Actions userId={userId} />
}

function Actions({ userId }: { userId: string }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const isMine = useAppSelector((state) => state.auth.currentUserID === userId)
  const { isBlocked, showConfirmationDialog } = useBlockUserFlow({ userId })
  useBlockUserBindings({ userId })

  function share(tapSource: 'public_profile_top' | 'from_three_dots') {
    dispatch(public_profile_social_share_main_tap.trackThunk({ tapSource }))
    navigation.navigate('SocialShareBottomSheet', { type: 'profile', userId, isMine })
  }

  const blockOption = {
    label: t(isBlocked ? 'block-user:buttons.unblock-user' : 'block-user:buttons.block-user'),
    destructive: true,
    onPress: showConfirmationDialog,
  }
  const shareOption = { label: t('public-profile:header.right-menu.share'), onPress: () => share('from_three_dots') }

  return (
    <View style={styles.row}>
      <IconButton
        type={{ name: 'iconOnly' }}
        iconKind="share_24"
        iconColor={colors.darkGray}
        accessibilityLabel={t('accessibility:share')}
        onPress={() => share('public_profile_top')}
      />
      <MoreOptionsMenu
        menuOptions={isMine || isBlocked === undefined ? [shareOption] : [blockOption, shareOption]}
        iconColor={colors.darkGray}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.small },
})
