import { useMemo } from 'react'
import { useTranslation } from 'react-i18next'
import type { Translate } from '@/locales/i18n'
import { TabBarLabel } from './TabBarLabel'

type Tab = { label: string; showNotification?: boolean; showDivider?: boolean }
type FixedTab = { tabName: string; showNotification?: boolean; scrollEnabled?: boolean }

function labelOptions(t: Translate, { label, ...marks }: Tab, scrollEnabled?: boolean) {
  return {
    tabBarLabel: ({ focused }: { focused: boolean }) => (
      <TabBarLabel focused={focused} title={label} scrollEnabled={scrollEnabled} {...marks} />
    ),
    tabBarAccessibilityLabel: marks.showNotification ? t('tabbar:a11y.tab-label-new-items', { tabName: label }) : label,
  }
}

export function useTabBarNotificationLabel({ tabName, showNotification, scrollEnabled }: FixedTab) {
  const { t } = useTranslation()
  return useMemo(
    () => labelOptions(t, { label: tabName, showNotification }, scrollEnabled),
    [t, tabName, showNotification, scrollEnabled],
  )
}

export function useDynamicTabBarLabels(tabs: Tab[]) {
  const { t } = useTranslation()
  return useMemo(() => tabs.map((tab) => labelOptions(t, tab, true)), [t, tabs])
}
