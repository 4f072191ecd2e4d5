import type { TabName } from '@/core/navigation/routes'
import { colors, Icon, type IconKind, WithBadge } from '@/design'
import type { BadgeInfo } from './tabAccessibility'

type Props = { tab: TabName; focused: boolean; color: string; badgeInfo?: BadgeInfo }

const glyphs: Record<TabName, { focused: IconKind; unfocused: IconKind; color?: string }> = {
  HomeTab: { focused: 'home_filled', unfocused: 'home' },
  LikesTab: { focused: 'like_filled', unfocused: 'like' },
  SellTab: { focused: 'tab_sell_active', unfocused: 'tab_sell_default', color: colors.darkGray },
  InboxTab: { focused: 'comment_filled', unfocused: 'comment' },
  ProfileTab: { focused: 'profile_filled', unfocused: 'profile' },
}

export function TabIcon({ tab, focused, color, badgeInfo }: Props) {
  const glyph = glyphs[tab]
  const icon = <Icon kind={focused ? glyph.focused : glyph.unfocused} color={glyph.color ?? color} />
  if (badgeInfo?.kind === 'BadgeWithCountInfo') return <WithBadge badgeCount={badgeInfo.count ?? 0}>{icon}</WithBadge>
  return badgeInfo?.isVisible && !focused ? <WithBadge>{icon}</WithBadge> : icon
}
