import { Fragment, useEffect, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppSelector } from '@/core/store/hooks'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { colors, Icon, ListDivider, PlatformPressable, spacings, Text } from '@/design'
import type { FollowAction } from './routes'

const LOOKS = {
  block: { icon: 'close_outline_24', iconColor: colors.negative, color: 'negative' },
  unfollow: { icon: 'minus_24', iconColor: colors.mediumGray, color: 'darkGray' },
} as const

export function FollowListItemActionBottomSheet() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { bottom } = useSafeAreaInsets()
  const { userId, actions, onActionClicked } = useAppRouteParams('FollowListItemActionBottomSheet')
  const name = useAppSelector((state) => state.entity.users[userId]?.name ?? '')
  const chosen = useRef<FollowAction>(undefined)

  // Only once the sheet has gone, so that the action's dialog or toast stands on the list.
  useEffect(() => () => chosen.current && onActionClicked(chosen.current), [onActionClicked])

  function choose(action: FollowAction) {
    if (chosen.current) return
    chosen.current = action
    navigation.goBack()
  }

  return (
    <BottomSheetScreen title={name} dynamicContentHeight>
      <View style={{ paddingBottom: bottom + spacings.tiny }}>
        {actions.map((action, index) => (
          <Fragment key={action}>
            {index > 0 && <ListDivider />}
            <PlatformPressable style={styles.row} onPress={() => choose(action)}>
              <Icon kind={LOOKS[action].icon} color={LOOKS[action].iconColor} />
              <Text typography="p2" color={LOOKS[action].color}>
                {t(`public-profile:follows.${action}`)}
              </Text>
            </PlatformPressable>
          </Fragment>
        ))}
      </View>
    </BottomSheetScreen>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.xxSmall, padding: spacings.xSmall },
})
