import { isFulfilled } from '@reduxjs/toolkit'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { Avatar } from '@/core/user/Avatar'
import {
  AttributedString,
  colors,
  IconButton,
  PlatformPressable,
  spacings,
  Text,
  useGrids,
  useIsAccessibilityFontScale,
} from '@/design'
import type { api } from '@/schema/api'
import { useBlockUserFlow } from '@/screen/public-profile/useBlockUser'
import { useBusyAction } from '@/util/useBusyAction'
import { blockFollow } from './followListOperations'
import type { FollowEntry } from './followSlice'
import type { FollowAction } from './routes'
import { useUnfollow } from './useUnfollow'

type Props = { entry: FollowEntry; options?: readonly FollowAction[] }

export function FollowListItem({ entry: { userId, subtitle }, options }: Props) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { margin } = useGrids()
  const hasLargeText = useIsAccessibilityFontScale()
  const user = useAppSelector((state) => state.entity.users[userId])

  return (
    <View testID="followListItem" style={styles.row}>
      <PlatformPressable
        style={[styles.row, styles.person, { paddingHorizontal: margin }]}
        onPress={() => navigation.push('PublicProfile', { userId })}
      >
        <Avatar userId={userId} size="regular" />
        <View style={styles.texts}>
          <Text typography="h5" numberOfLines={hasLargeText ? 2 : 1}>
            {user?.name ?? t('common:unknown-user')}
          </Text>
          {subtitle && <AttributedString value={subtitle} typography="p3" color="mediumGray" numberOfLines={1} />}
        </View>
      </PlatformPressable>
      {options && user && <OptionsButton key={userId} user={user} actions={options} />}
    </View>
  )
}

function OptionsButton({ user, actions }: { user: api.User; actions: readonly FollowAction[] }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { showToast } = useToast()
  const showToastOnError = useShowToastOnError()
  const { isBusy, run } = useBusyAction()
  const { unfollow } = useUnfollow(user)
  const { showConfirmationDialog } = useBlockUserFlow({ userId: user.id, onConfirmClicked: () => run(block) })

  async function block() {
    const onError = showToastOnError({ title: t('block-user:messages.error-blocking-user') })
    const outcome = await dispatch(blockFollow({ blockingUser: user.id }), onError)
    if (isFulfilled(outcome)) showToast(t('block-user:messages.user-blocked', { username: user.name }))
  }

  const onActionClicked = (action: FollowAction) => (action === 'block' ? showConfirmationDialog() : run(unfollow))

  return (
    <IconButton
      type={{ name: 'iconOnly' }}
      iconKind="more_24"
      iconColor={colors.darkGray}
      disabled={isBusy}
      accessibilityLabel={t('public-profile:follows.options-for', { name: user.name })}
      style={styles.options}
      onPress={() =>
        navigation.navigate('FollowListItemActionBottomSheet', { userId: user.id, actions, onActionClicked })
      }
    />
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  person: { flex: 1, gap: spacings.xSmall, minHeight: 78, paddingVertical: spacings.tiny },
  texts: { flex: 1 },
  options: { marginEnd: spacings.xSmall - 3 },
})
