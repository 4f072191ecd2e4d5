import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { Pressable } from '@/design'

/** Goes round a whole pager: a browser would scroll a page that has the focus back into view. */
export function PhotoButton({ children, onPress }: { children: ReactNode; onPress: () => void }) {
  const { t } = useTranslation()
  return (
    <Pressable
      accessibilityRole="imagebutton"
      accessibilityLabel={t('accessibility:item-photos-label')}
      accessibilityHint={t('accessibility:item-photos-hint')}
      onPress={onPress}
    >
      {children}
    </Pressable>
  )
}
