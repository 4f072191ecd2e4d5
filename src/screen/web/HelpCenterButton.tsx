/*
 * An icon button that opens the given help center path through `useHelpCenter`, with a translated
 * label because the icon has no text.
 */
import { useTranslation } from 'react-i18next'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { IconButton } from '@/design'

export function HelpCenterButton({ path }: { path: string }) {
  const { t } = useTranslation()
  const { openPath } = useHelpCenter()
  return (
    <IconButton
      type={{ name: 'iconOnly' }}
      iconKind="help_outline"
      accessibilityLabel={t('accessibility:open-help-center')}
      onPress={() => openPath(path)}
    />
  )
}
