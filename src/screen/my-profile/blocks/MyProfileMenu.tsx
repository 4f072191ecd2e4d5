/*
 * Draws the rows of the profile page that lead to other screens. The menu is built from a fixed
 * table, and each row can carry a badge with the number of open tasks for its role. The invitation
 * row shares the layout but is exported separately, because the profile screen places it itself
 * and hands it its action.
 */
import { Fragment } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { INVITEE_COUPON_VALUE, INVITER_COUPON_VALUE } from '@/core/account/referralConstants'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import {
  BadgeCount,
  colors,
  Icon,
  type IconKind,
  ListDivider,
  PlatformPressable,
  spacings,
  Text,
  useHorizontalPadding,
} from '@/design'

/**
 * The order here is the order on the screen. `as const` keeps the routes as literal types, so that
 * `navigate`, the title key `screens:…` and the lookup in the counts are all checked by the
 * compiler. A new entry thus needs a route, a title and a role that exist.
 */
const ENTRIES = [
  { route: 'Selling', iconKind: 'tag_24', role: 'seller' },
  { route: 'Buying', iconKind: 'cart_24', role: 'buyer' },
  { route: 'Settings', iconKind: 'filter_24', role: 'other' },
] as const

export function MyProfileMenu() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  // The counts can be missing. Each row then gets undefined, which `MenuRow` turns into 0.
  const todos = useAppSelector((state) => state.myProfile.todoActionCounts)
  return ENTRIES.map(({ route, iconKind, role }) => (
    <Fragment key={route}>
      <MenuRow
        title={t(`screens:${route}`)}
        iconKind={iconKind}
        todoCount={todos?.[role]}
        onPress={() => navigation.navigate(route)}
      />
      <ListDivider />
    </Fragment>
  ))
}

type MenuRowProps = { title: string; iconKind: IconKind; todoCount?: number; onPress: () => void }

function MenuRow({ title, iconKind, todoCount = 0, onPress }: MenuRowProps) {
  return (
    <PlatformPressable style={[styles.row, useHorizontalPadding()]} onPress={onPress}>
      <Icon kind={iconKind} color={colors.darkGray} />
      <Text typography="p2" style={styles.title}>
        {title}
      </Text>
      <BadgeCount isOverlay count={todoCount} />
    </PlatformPressable>
  )
}

/**
 * Names both coupon values, for the inviter and the invited. They come from shared constants, so
 * the text follows them without a change here.
 */
export function InviteFriendRow({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation()
  return (
    <PlatformPressable style={[styles.row, styles.highlight, useHorizontalPadding()]} onPress={onPress}>
      <Icon kind="gift_24" color={colors.primary} />
      <Text typography="p2" color="primary" style={styles.title}>
        {t('invite:row-title', { inviterCouponValue: INVITER_COUPON_VALUE, inviteeCouponValue: INVITEE_COUPON_VALUE })}
      </Text>
      <Icon kind="right_24" color={colors.primary} style={styles.arrow} />
    </PlatformPressable>
  )
}

/**
 * The negative margin on `arrow` pulls the icon a little past the row's padding, towards the edge.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.xxSmall, paddingVertical: spacings.xSmall },
  highlight: { backgroundColor: colors.primaryHighlight },
  title: { flex: 1 },
  arrow: { marginEnd: -spacings.tiny },
})
