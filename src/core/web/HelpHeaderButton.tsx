import { useTranslation } from 'react-i18next'
import { TextButton } from '@/design'
import { useHelpCenter } from './useHelpCenter'

/** For a screen's `headerRight`. */
export function HelpHeaderButton({ path }: { path: string }) {
  const { t } = useTranslation()
  const { openPath } = useHelpCenter()
  return <TextButton kind="text" omitPadding title={t('common:help')} onPress={() => openPath(path)} />
}
