import type { Translate } from '@/locales/i18n'

export type BadgeInfo =
  { kind: 'BadgeWithCountInfo'; count?: number } | { kind: 'BadgeWithoutCountInfo'; isVisible?: boolean }

type Tab = { badgeInfo?: BadgeInfo; tabBarLabel: string; index: number; t: Translate }

function describeBadge(t: Translate, badge?: BadgeInfo) {
  if (badge?.kind === 'BadgeWithCountInfo' && badge.count && badge.count > 0) {
    return t('tabbar:a11y.tab-accessibility-badge-with-count-format', { count: badge.count })
  }
  if (badge?.kind === 'BadgeWithoutCountInfo' && badge.isVisible) {
    return t('tabbar:a11y.tab-accessibility-badge-without-count-format')
  }
  return undefined
}

export function createBaseAccessibilityOptions({ badgeInfo, tabBarLabel, index, t }: Tab) {
  const badge = describeBadge(t, badgeInfo)
  const tabBarAccessibilityLabel = badge
    ? t('tabbar:a11y.tab-accessibility-label-with-badge-format', { tabBarLabel, index, badgeInfo: badge })
    : t('tabbar:a11y.tab-accessibility-label-without-badge-format', { tabBarLabel, index })
  return { tabBarAccessibilityLabel, tabBarLabel }
}
