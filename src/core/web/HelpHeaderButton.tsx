/*
 * A text button with the translated help label that opens the given help center path when pressed.
 */
import { useTranslation } from 'react-i18next'
import { HeaderButton } from '@/core/navigation/HeaderButton'
import { useHelpCenter } from './useHelpCenter'

/** For a screen's `headerRight`. */
export function HelpHeaderButton({ path }: { path: string }) {
  const { t } = useTranslation()
  const { openPath } = useHelpCenter()
  return <HeaderButton kind="text" title={t('common:help')} onPress={() => openPath(path)} />
}
